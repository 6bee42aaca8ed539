/*
 * Rolls the credits of a cartridge up a height of 224 pixels and lets them come to rest. The
 * position is worked out anew from `time` on each call, so nothing is kept between calls and a
 * `time` that starts again restarts the roll. Before `start` nothing is painted; from then on the
 * answer is true, even for an id without a text here.
 */
import type { Brush } from './cartridge.ts';
import { write } from './write.ts';

// In those years makers signed with what the others in the room called them.
const staff: Readonly<Record<string, string>> = {
  tankyard: `PROGRAM
DIESEL

PICTURES
MISS RIVET

SOUND
HUM

THIRTY-FIVE YARDS
THE NIGHT SHIFT

TESTED BY
TWO BROTHERS
WHO NO LONGER SPEAK

BOXCAR SOFT 1988`,
  blockdash: `STORY AND BRICKS
MORTAR

PROGRAM
PLUMB LINE

PICTURES
YOLK

MUSIC
THE WHISTLING LANDLADY

THE COUNT'S MOUSTACHE
BY KIND PERMISSION

MARIGOLD 1989`,
  jungleguns: `PROGRAM
BANDANA

PICTURES
MOSQUITO

MUSIC
LOUD PLEASE

PLANTS
WATERED BY NOBODY

THIRTY LIVES
THE TESTERS ASKED FOR THEM

REDFANG 1990`,
  acornduo: `PROGRAM
HAZEL

PICTURES
YOLK

MUSIC
SPOON ON JAR

CRATES
CARRIED BY HAZEL
THROWN BY YOLK

NO BADGER WAS HURT
HE LIKES IT

MARIGOLD 1991`,
  ringrush: `SLOPES AND LOOPS
DOCTOR SINE

PROGRAM
BLINK

PICTURES
PERIWINKLE

MUSIC
COFFEE NUMBER SIX

WIND
THE OFFICE WINDOW

VELOCITAS 1992`,
  bladeclash: `PROGRAM
ELBOW

PICTURES
HOODIE

MUSIC
ANVIL

MASKS
SEWN BY ELBOW'S AUNT

THE REFEREE
PLAYED HIMSELF
HE DID NOT HEAR THE OFFER

HAMMERFALL ARCADE 1993`,
  inkpanel: `WORDS
SHARP PENCIL

PICTURES
BLUNT PENCIL

PROGRAM
RUBBER

MUSIC
THE PRINTER, LATE

THE HAND
OF THE EDITOR
HE WANTS IT BACK

DEADLINE COMICS 1995`,
  islehop: `ISLANDS
SANDAL

PROGRAM
HAZEL

PICTURES
YOLK AND PARROT

MUSIC
SHELLS, MOSTLY

POSTAGE
PAID BY THE RECEIVER

MARIGOLD 1993`,
};

const start = 960;
const pace = 0.42;
const leading = 13;

/** Some time after the last words their makers go by. Answers whether it is their turn. */
export function rollStaff(context: Brush, id: string, time: number): boolean {
  if (time < start) return false;
  const lines = (staff[id] ?? '').split('\n');
  // The last line stays in the middle.
  const rise = Math.min((time - start) * pace, 224 - 100 + (lines.length - 1) * leading);
  // The 17 lines of `tankyard` stop at a rise of 332, about 791 steps after `start`, with the last
  // line at y 100.
  lines.forEach((line, index) => {
    const y = 224 - rise + index * leading;
    if (y < -8 || y > 224) return;
    // The line that opens a group is yellow, so the maker's name, alone in its group, is yellow
    // too.
    const isRole = index === 0 || lines[index - 1] === '';
    write(context, line, 128, y, isRole ? '#fce070' : '#fcfcfc', { align: 'centre', edge: '#101020' });
  });
  return true;
}
