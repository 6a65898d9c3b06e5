"""The museum's plan in its own coordinates, for the scripts of its rooms."""

# Middle along the wall, width and height.
DINOSAUR_GATE, EGYPT_GATE, STAFF_DOOR = (6.1, 2.2, 3.0), (0, 2.6, 3.1), (8.6, 1.2, 2.4)

# Where the player can stand (x, y): in lobby and hall, and beyond the gates.
PLACES_IN_HALL = (0, 1.8), (0, 5.4), (1, 6), (2, 8.6)
PLACES_IN_WINGS = (4.6, 8.6), (-8.2, 6), (-6.5, 9), (-4.6, 4.4), (0, 14)
PLACES = (0, -1.6), *PLACES_IN_HALL, *PLACES_IN_WINGS  # the first is in the elevator
