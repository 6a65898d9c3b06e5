"""The modelling kit, for Blender 3.4 without a window. Metres, Z up, angles in degrees.

A model script does `from kit import *`, then: reset(), build parts from the primitives, node() joins and shades them,
spot() marks places, collider() makes what is solid, save() writes the file.
"""
import math
import random

import bmesh
import bpy
import numpy as np
from mathutils import Euler, Matrix, Vector

from .acting import BEAT, Clip, clap_twice, save_clips
from .baking import *
from .bees import Bee
from .cabin import *
from .ceo import Perk, ceo
from .characters import Character, Puppet, museum_guard
from .combs import *
from .faces import Face, shades
from .figures import *
from .furniture import *
from .materials import *
from .nodes import *
from .objects import *
from .otto import cowlick, otto
from .outlines import *
from .pictures import *
from .previews import *
from .primitives import *
from .props import *
from .rigging import *
from .saving import *
from .sheets import *
from .signs import sign
from .skeleton import PuppetSkeleton
