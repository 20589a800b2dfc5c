"""What all pictures share: the palette, the light, and the writing of files.

One light stands at the upper left; a warm glow comes back from the clouds
below. Every round thing takes its shading from here, so that a change of the
light is one change.
"""

import math
import re
from pathlib import Path

PICTURES = Path(__file__).resolve().parent.parent

# Each ramp: where the light falls, the colour itself, its shade, its ink.
RAMPS = {
    "red":    ("#FF9A94", "#F5384F", "#B50F38", "#7D0629"),
    "yellow": ("#FFF3A3", "#FFC61F", "#E68300", "#9C4E00"),
    "blue":   ("#A5E9FF", "#2AA3F7", "#0F5CC9", "#083A8C"),
    "green":  ("#C9F994", "#45C24B", "#148340", "#075028"),
    "indigo": ("#A9B4FF", "#4C58E0", "#262697", "#161463"),
    "purple": ("#EABDFF", "#A94FEA", "#651CB0", "#3F0C77"),
    "pink":   ("#FFE0F1", "#FF84C3", "#DB3F93", "#94195C"),
    "orange": ("#FFD49A", "#FF8420", "#CC4A00", "#862900"),
    "pearl":  ("#FFFFFF", "#E3E4F4", "#A6A4CC", "#6A6797"),
    "steel":  ("#EEF4FA", "#A3B1C4", "#55627C", "#303B52"),
    "night":  ("#8E7BB8", "#4A3874", "#251648", "#150A2E"),
    "gold":   ("#FFF2A6", "#FFC42E", "#E08300", "#8F4A00"),
    "wood":   ("#F2BE82", "#C98245", "#8A4C22", "#552A10"),
}


def blend(one, other, share):
    """The colour `share` of the way from one to the other."""
    pairs = zip(bytes.fromhex(one[1:]), bytes.fromhex(other[1:]))
    return "#" + "".join(f"{round(a + (b - a) * share):02X}" for a, b in pairs)


def number(value):
    return f"{float(value):.2f}".rstrip("0").rstrip(".")


def tidy(text):
    """One shape a line, no blank lines, no needless digits."""
    text = re.sub(r"-?\d*\.\d{3,}", lambda match: number(match[0]), text)
    return "\n".join(line.strip() for line in text.splitlines() if line.strip())


def picture(name, size, body, box=None, border=None, pivot=None):
    """Writes <Atlas>/<Name>.svg. 0 0 is the middle of the picture unless `box`
    gives the view box; `border` is the unstretched edge (left top right bottom),
    `pivot` the turning point from 0 0 (upper left) to 1 1."""
    width, height = size if isinstance(size, tuple) else (size, size)
    marks = "".join(f' data-{mark}="{" ".join(map(number, values))}"'
                    for mark, values in (("border", border), ("pivot", pivot)) if values)
    view = " ".join(map(number, box or (-width / 2, -height / 2, width, height)))
    text = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{number(width)}" height="{number(height)}"'
            f' viewBox="{view}"{marks}>\n{tidy(body)}\n</svg>\n')
    path = PICTURES / f"{name}.svg"
    path.parent.mkdir(parents=True, exist_ok=True)
    if not path.exists() or path.read_text() != text:
        path.write_text(text)
