"""Makes a picture for each thing out of the drawings in art/items: "axe:steel" is the axe, with its metal in the colours of steel.
Windows may also use the drawings in art/items itself; those in art/items/shapes are only for this."""
import re
import subprocess
from pathlib import Path

ART = Path(__file__).parent.parent

# Four shades each, from dark to light.
MATERIALS = {
    "wood": "#55391F #6E4C32 #8A6242 #B28560",
    "stone": "#55585C #6B6E73 #8C8F93 #B9BCC0",
    "straw": "#7A7336 #8F8746 #B3AA5F #CFC77F",
    "bone": "#A3936C #C4B48F #E0D2B2 #F7EFDC",
    "leather": "#7B3A22 #A4512E #C9744A #E0936A",
    "linen": "#7D6F56 #B9A88A #D6C8AC #EFE6D2",
    "green": "#34431F #4F6339 #6B8450 #86A063",
    "blue": "#2E3F4B #465C6B #5F7889 #8AA2B2",
    "coal": "#0E1113 #1B2023 #33393E #5B656D",
    "metal": "#4C565C #7C8790 #98A1A7 #D5DADD",
    "steel": "#33506A #54799A #82A8C6 #D3E6F3",
    "alloy": "#17504B #2A7D74 #55B3A4 #C4EEE2",
    "tea": "#7B2A27 #A83B36 #CC564B #E8A090",
    "coffee": "#24150C #3F2818 #6E4C32 #A0744E",
}


def drawing(picture):
    shape, _, change = picture.partition(":")
    if shape in ("perk", "influence"):
        return (ART / "signs" / f"{change}.svg").read_text()    # windows colour it
    svg = next((ART / "items").rglob(f"{shape}.svg")).read_text()
    if change:
        of, _, to = change.rpartition("=")
        of = of or re.search(r'data-main="(\w+)"', svg)[1]
        for shade, other in zip(MATERIALS[of].split(), MATERIALS[to].split()):
            svg = svg.replace(shade, other)
    return svg


def draw(pictures, folder):
    folder.mkdir(parents=True, exist_ok=True)
    for id, picture in pictures.items():
        (folder / f"{id}.svg").write_text(drawing(picture))
    for old in folder.glob("*.svg"):
        if int(old.stem) not in pictures:
            old.unlink()


def page(pictures, names, out):
    """Draws all icons on one picture, to look at."""
    columns, step = 14, 88
    cells = []
    for place, (id, picture) in enumerate(sorted(pictures.items())):
        x, y = 8 + place % columns * step, 8 + place // columns * (step + 16)
        cells.append(f'<rect x="{x}" y="{y}" width="80" height="80" rx="8" fill="#2A3338"/><svg x="{x + 8}" y="{y + 8}" width="64" height="64">{drawing(picture)}</svg>'
                     f'<text x="{x + 40}" y="{y + 93}" font-family="Roboto Condensed" font-size="11" fill="#A7B0B3" text-anchor="middle">{names[id]}</text>')
    size = f'width="{columns * step + 8}" height="{-(-len(pictures) // columns) * (step + 16) + 8}"'
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" {size}><rect width="100%" height="100%" fill="#1E2529"/>{"".join(cells)}</svg>'
    subprocess.run(["rsvg-convert", "--unlimited", "-o", out], input=svg.encode(), check=True)
