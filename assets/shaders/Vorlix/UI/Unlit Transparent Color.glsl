// The curtain before the player's eyes.
#include Unlit
