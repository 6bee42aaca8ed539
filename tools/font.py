#!/usr/bin/env python3
"""Makes the machine's fonts: every pixel of a letter becomes part of its outline, so that text has hard edges at its
own size and at whole multiples of it. The interface font is drawn in font-interface.txt; the two fonts with letters of
one width come from the rasters of a free font.

Needs the Debian packages python3-fonttools, python3-freetype, python3-brotli and xfonts-terminus.
Usage: tools/font.py [--show TEXT]
"""
import sys
import unicodedata
from math import ceil
from pathlib import Path

import freetype
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.ttGlyphPen import TTGlyphPen

here = Path(__file__).parent
target = here.parent / 'app/css/fonts'
console = '/usr/share/fonts/X11/misc/ter-u'
unit = 100  # Font units to a pixel.

# A letter is its filled pixels as a set of (x, y), y counted up from the baseline, and its width.


def read_drawings(name, gap):
    """The letters of a text file: a line of characters, a height and perhaps a width, then rows; an empty line ends each."""
    letters = {}
    for block in (here / name).read_text().split('\n\n')[1:]:
        head, *rows = block.strip().split('\n')
        characters, measures = head.split('  ')
        top, *width = map(int, measures.split())
        pixels = {(x, top - 1 - y) for y, row in enumerate(rows) for x, mark in enumerate(row) if mark == '#'}
        for character in characters.split():
            letters[' ' if character == 'space' else character] = pixels, width[0] if width else gap(len(rows[0]))
    return letters


# Marks of composed letters, their rows from the top; those below a letter begin under the baseline.
marks_above = {
    0x300: ['#.', '.#'], 0x301: ['.#', '#.'], 0x302: ['.#.', '#.#'], 0x303: ['.#.#', '#.#.'], 0x304: ['###'],
    0x306: ['#..#', '.##.'], 0x307: ['#'], 0x308: ['#.#'], 0x30A: ['.#.', '#.#', '.#.'], 0x30B: ['.#.#', '#.#.'],
    0x30C: ['#.#', '.#.'],
}
marks_below = {0x326: ['.#', '#.'], 0x327: ['.#', '#.'], 0x328: ['#.', '.#']}


def compose(letters, character):
    """A letter with a mark, such as Й or é, from its two parts."""
    base, *mark = unicodedata.normalize('NFD', character)
    if len(mark) != 1:
        return None
    code = ord(mark[0])
    rows = marks_above.get(code) or marks_below.get(code)
    pixels, width = letters.get({'i': 'ı', 'і': 'ı', 'j': 'ȷ'}.get(base, base), (None, 0))
    if not rows or not pixels:
        return None
    left = (max(x for x, _ in pixels) + 2 - len(rows[0])) // 2
    if code in marks_above:
        # Capitals have no room for a gap below a mark of two rows.
        top = max(y for _, y in pixels) + (2 if max(y for _, y in pixels) > 5 else 3)
        top += len(rows) - 1 if top < 9 or len(rows) == 1 else 0
        top = max(top, 9) if len(rows) > 1 and top >= 9 else top
    else:
        top = -1
    shape = {(x + left, top - y) for y, row in enumerate(rows) for x, mark in enumerate(row) if mark == '#'}
    shift = max(0, -min(x for x, _ in shape))
    return {(x + shift, y) for x, y in pixels | shape}, max(width, width + 2 * shift)


class Drawn:
    """The interface font as it was drawn; its bold is one pixel thicker."""

    size, ascent, descent = 11, 10, 3

    def __init__(self, bold):
        # Every width is even, so that text in the middle of an even width begins on a whole pixel.
        self.letters = read_drawings('font-interface.txt', lambda width: width + 1 + (width + 1) % 2)
        if bold:
            for character, (pixels, width) in self.letters.items():
                thick = pixels | {(x + 1, y) for x, y in pixels}
                self.letters[character] = thick, max(width, max((x for x, _ in thick), default=0) + 2)
            self.letters |= read_drawings('font-interface-bold.txt', lambda width: width + 1)
        for code in [*range(0xC0, 0x180), *range(0x400, 0x460)]:
            character = chr(code)
            composed = character not in self.letters and compose(self.letters, character)
            if composed:
                self.letters[character] = composed
        self.letters['\xa0'] = self.letters[' ']
        self.letters['\xad'] = self.letters['-']


class Raster:
    """A font made of pixels from the beginning."""

    alphabets = [*range(0x20, 0x7F), *range(0xA0, 0x180), 0x192, *range(0x400, 0x460), 0x490, 0x491]
    signs = '–—‘’‚“”„†‡•…‰‹›€№™←↑→↓↔↕−√∞≈≠≡≤≥■□▪▫▬▲►▼◄◊○●◘◙☺☻☼♀♂♠♣♥♦♪♫⌐⌠⌡∙ⁿ₧'

    def __init__(self, file, size, ascent):
        self.size, self.ascent, self.descent = size, ascent, size - ascent
        face = freetype.Face(f'{console}{file}_unicode.pcf.gz')
        face.select_size(0)
        characters = [*map(chr, self.alphabets), *self.signs, *map(chr, range(0x2500, 0x25A0))]
        self.letters = {character: self.read(face, character) for character in characters if face.get_char_index(character)}
        self.straighten()

    def straighten(self):
        """The raster draws и like a written u; here it is the printed letter, made of the stems of н."""
        letter, width = self.letters['н']
        top = max(y for _, y in letter)
        stems = {(x, y) for x, y in letter if all((x, row) in letter for row in range(top + 1))}
        inner = [x for x in range(min(x for x, _ in stems), max(x for x, _ in stems)) if (x, 0) not in stems]
        rise = (top - 1) / len(inner)
        strokes = {(x, y) for at, x in enumerate(inner) for y in range(1 + int(at * rise), 1 + ceil((at + 1) * rise))}
        breve = {(x, y) for x, y in self.letters['й'][0] if y > top + 1}
        self.letters['и'] = stems | strokes, width
        self.letters['й'] = stems | strokes | breve, width

    @staticmethod
    def read(face, character):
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
        for beside, start, end in (
            ((x, y + 1), (x, y + 1), (x + 1, y + 1)),
            ((x + 1, y), (x + 1, y + 1), (x + 1, y)),
            ((x, y - 1), (x + 1, y), (x, y)),
            ((x - 1, y), (x, y), (x, y + 1)),
        ):
            if beside not in pixels:
                steps.setdefault(start, []).append(end)
    while steps:
        at, direction, corners = min(steps), None, []
        while at in steps:
            ends = steps[at]
            if direction and len(ends) > 1:
                # Where two pixels touch at a corner only, turning right keeps each outline simple.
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


def save(family, source, bold=False, file=None):
    names = {ord(character): f'uni{ord(character):04X}' for character in sorted(source.letters)}
    missing = {(x, y) for x in range(5) for y in range(8) if x in (0, 4) or y in (0, 7)}
    glyphs, widths = {'.notdef': draw(missing)}, {'.notdef': (6 * unit, 0)}
    for character, name in names.items():
        pixels, width = source.letters[chr(character)]
        glyphs[name] = draw(pixels)
        widths[name] = (width * unit, min((x for x, _ in pixels), default=0) * unit)

    builder = FontBuilder(source.size * unit, isTTF=True)
    builder.setupGlyphOrder(list(glyphs))
    builder.setupCharacterMap(names)
    builder.setupGlyf(glyphs)
    builder.setupHorizontalMetrics(widths)
    ascent, descent = source.ascent * unit, source.descent * unit
    builder.setupHorizontalHeader(ascent=ascent, descent=-descent)
    builder.setupNameTable({'familyName': family, 'styleName': 'Bold' if bold else 'Regular'})
    builder.setupOS2(
        sTypoAscender=ascent, sTypoDescender=-descent, sTypoLineGap=0, usWinAscent=ascent, usWinDescent=descent,
        usWeightClass=700 if bold else 400, sxHeight=6 * unit, sCapHeight=8 * unit,
    )
    builder.setupPost(underlinePosition=-unit, underlineThickness=unit, keepGlyphNames=False)
    builder.font.flavor = None if file else 'woff2'
    file = file or target / f'{family.lower().replace(" ", "-")}{"-bold" if bold else ""}.woff2'
    builder.save(file)
    print(f'{file.name}: {len(names)} characters, {file.stat().st_size} bytes')


def show(text, source):
    """Prints a text as a font draws it."""
    letters = [source.letters[character] for character in text if character in source.letters]
    for y in range(source.ascent, -source.descent - 1, -1):
        print(''.join('#' if (x, y) in pixels else ' ' for pixels, width in letters for x in range(width)).rstrip())


def firmware_letters(source):
    """What the firmware and the command line write: a small font that comes with their style sheet."""
    wanted = set('¤¦§©«¬®°±²µ¶·»×÷–—‘’“”„•…‼№™←↑→↓↔↕∙√∞≈≤≥■▲►▼◄○◘☺☻☼♠♣♥♦♪♫ЁЄІЇЎёєіїў')
    wanted |= {chr(code) for code in [*range(0x20, 0x7F), *range(0x410, 0x450), *range(0x2500, 0x2594)]}
    source.letters = {character: letter for character, letter in source.letters.items() if character in wanted}
    return source


def tape_letters(source):
    """What a video recorder writes over a picture, and two marks for how loud something is."""
    wanted = set('«»–—…·×№←↑→↓▮▯Ёё') | {chr(code) for code in [*range(0x20, 0x7F), *range(0x410, 0x450)]}
    full = {(x, y) for x in range(1, 7) for y in range(0, 9)}
    source.letters |= {'▮': (full, 8), '▯': ({(x, y) for x, y in full if x in (1, 6) or y in (0, 8)}, 8)}
    source.letters = {character: letter for character, letter in source.letters.items() if character in wanted}
    return source


if __name__ == '__main__':
    fonts = [
        ('Orvane Interface', Drawn(bold=False)),
        ('Orvane Interface', Drawn(bold=True), True),
        ('Orvane Fixed', Raster('14n', 14, 11)),
        ('Orvane Screen', Raster('16b', 16, 12)),
        ('Orvane Text', firmware_letters(Raster('16b', 16, 12))),
        ('QuillonVCR', tape_letters(Raster('16b', 16, 12)), False, here.parent / 'app/content/Quillon/12157.ttf'),
    ]
    for font in fonts:
        if len(sys.argv) > 2:
            show(sys.argv[2], font[1])
        else:
            save(*font)
