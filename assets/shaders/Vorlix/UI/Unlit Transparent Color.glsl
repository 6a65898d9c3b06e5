// The full-screen fade.
#include Unlit
