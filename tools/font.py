#!/usr/bin/env python3
"""Makes the machine's fonts from the rasters of free ones: every pixel of a glyph becomes part of its outline, so
that the text has hard edges at its own size and at whole multiples of it.

Needs the Debian packages python3-fonttools, python3-freetype, python3-brotli, fonts-liberation and xfonts-terminus.
Usage: tools/font.py [--show TEXT]
"""
import os
import sys
from pathlib import Path

os.environ['FREETYPE_PROPERTIES'] = 'truetype:interpreter-version=35'  # Hints in both directions, as of old.
import freetype
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.ttGlyphPen import TTGlyphPen

sans = '/usr/share/fonts/truetype/liberation/LiberationSans-'
console = '/usr/share/fonts/X11/misc/ter-u'
target = Path(__file__).parent.parent / 'app/css/fonts'
unit = 100  # Font units to a pixel.

alphabets = [*range(0x20, 0x7F), *range(0xA0, 0x180), 0x192, *range(0x400, 0x460), 0x490, 0x491]
signs = [ord(sign) for sign in '–—‘’‚“”„†‡•…‰′″‹›⁄€№™Ω←↑→↓↔↕⇒∂∆∏∑−√∞∩∫≈≠≡≤≥■□▪▫▬▲△►▶▼▽◄◀◆◊○●◘◙☺☻☼♀♂♠♣♥♦♪♫✓✔']
frames = [*range(0x2500, 0x25A0), *map(ord, '⌐⌠⌡∙ⁿ₧')]

# name, weight, raster, size in pixels, ascent and descent of a line, characters
fonts = [
    ('Orvane Interface', 400, f'{sans}Regular.ttf', 11, 10, 3, alphabets + signs),
    ('Orvane Interface', 700, f'{sans}Bold.ttf', 11, 10, 3, alphabets + signs),
    ('Orvane Fixed', 400, f'{console}14n_unicode.pcf.gz', 14, 11, 3, alphabets + signs + frames),
    ('Orvane Screen', 400, f'{console}16b_unicode.pcf.gz', 16, 12, 4, alphabets + signs + frames),
]


def raster(face, character):
    """The filled pixels of a character as a set of (x, y), y counted up from the baseline, and its width."""
    face.load_char(character, freetype.FT_LOAD_RENDER | freetype.FT_LOAD_TARGET_MONO)
    glyph, bitmap = face.glyph, face.glyph.bitmap
    pixels = {
        (column + glyph.bitmap_left, glyph.bitmap_top - 1 - row)
        for row in range(bitmap.rows)
        for column in range(bitmap.width)
        if bitmap.buffer[row * bitmap.pitch + column // 8] >> (7 - column % 8) & 1
    }
    return pixels, round(glyph.advance.x / 64)


def outlines(pixels):
    """The borders around the pixels, clockwise, as lists of corners."""
    steps = {}
    for x, y in pixels:
        for inside, start, end in (
            ((x, y + 1), (x, y + 1), (x + 1, y + 1)),
            ((x + 1, y), (x + 1, y + 1), (x + 1, y)),
            ((x, y - 1), (x + 1, y), (x, y)),
            ((x - 1, y), (x, y), (x, y + 1)),
        ):
            if inside not in pixels:
                steps.setdefault(start, []).append(end)
    while steps:
        start = min(steps)
        corners, at, direction = [], start, None
        while at in steps:
            ends = steps[at]
            # Where two pixels touch at a corner only, turning right keeps each outline simple.
            if direction and len(ends) > 1:
                right = (direction[1], -direction[0])
                ends.sort(key=lambda end: (end[0] - at[0], end[1] - at[1]) != right)
            end = ends.pop(0)
            if not ends:
                del steps[at]
            turned = (end[0] - at[0], end[1] - at[1])
            if turned != direction:
                corners.append(at)
            at, direction = end, turned
        yield corners


def draw(pixels):
    pen = TTGlyphPen(None)
    for corners in outlines(pixels):
        first, *others = [(x * unit, y * unit) for x, y in corners]
        pen.moveTo(first)
        for corner in others:
            pen.lineTo(corner)
        pen.closePath()
    return pen.glyph()


def build(name, weight, path, size, ascent, descent, characters):
    face = freetype.Face(path)
    if face.is_scalable:
        face.set_pixel_sizes(0, size)
    else:
        face.select_size(0)
    known = sorted({character for character in characters if face.get_char_index(character)})
    names = {character: f'uni{character:04X}' for character in known}
    glyphs = {'.notdef': draw({(x, y) for x in range(5) for y in range(8) if x in (0, 4) or y in (0, 7)})}
    widths = {'.notdef': (6 * unit, 0)}
    for character, glyph_name in names.items():
        pixels, width = raster(face, chr(character))
        glyphs[glyph_name] = draw(pixels)
        widths[glyph_name] = (width * unit, min((x for x, _ in pixels), default=0) * unit)

    builder = FontBuilder(size * unit, isTTF=True)
    builder.setupGlyphOrder(list(glyphs))
    builder.setupCharacterMap(names)
    builder.setupGlyf(glyphs)
    builder.setupHorizontalMetrics(widths)
    builder.setupHorizontalHeader(ascent=ascent * unit, descent=-descent * unit)
    style = 'Bold' if weight == 700 else 'Regular'
    builder.setupNameTable({
        'familyName': name,
        'styleName': style,
        'licenseDescription': 'SIL Open Font License, Version 1.1',
        'licenseInfoURL': 'https://openfontlicense.org',
    })
    builder.setupOS2(
        sTypoAscender=ascent * unit, sTypoDescender=-descent * unit, sTypoLineGap=0,
        usWinAscent=ascent * unit, usWinDescent=descent * unit, usWeightClass=weight,
        sxHeight=6 * unit, sCapHeight=8 * unit,
    )
    builder.setupPost(underlinePosition=-unit, underlineThickness=unit, keepGlyphNames=False)
    builder.font.flavor = 'woff2'
    file = target / f'{name.lower().replace(" ", "-")}{"-bold" if weight == 700 else ""}.woff2'
    builder.save(file)
    print(f'{file.name}: {len(known)} characters, {file.stat().st_size} bytes')


def show(text):
    """Prints a text as each font draws it."""
    for _, _, path, size, ascent, descent, _ in fonts:
        face = freetype.Face(path)
        if face.is_scalable:
            face.set_pixel_sizes(0, size)
        else:
            face.select_size(0)
        glyphs = [raster(face, character) for character in text]
        for y in range(ascent + 1, -descent - 1, -1):
            print(''.join('#' if (x, y) in pixels else ' ' for pixels, width in glyphs for x in range(width)))


if __name__ == '__main__':
    if len(sys.argv) > 2:
        show(sys.argv[2])
    else:
        target.mkdir(parents=True, exist_ok=True)
        for font in fonts:
            build(*font)
