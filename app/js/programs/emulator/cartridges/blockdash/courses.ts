/*
 * Builds the letter map of a course out of named pieces. Each world holds four strings, one a
 * stage, and courseOf splits the chosen one and sets the pieces side by side, row by row. The
 * first name also decides the place: a cave, a hall, or the open landscape of that world. The
 * tiles are made anew on each call, so the game may change them while it plays.
 */
import { pieces } from './pieces.ts';

export type Place = 'meadow' | 'quarry' | 'coast' | 'night' | 'clouds' | 'frost' | 'works' | 'dusk' | 'cave' | 'hall';

/**
 * The order matters: world 1 takes the first place and world 8 the last. Cave and hall are absent
 * because the first piece of a course selects them.
 */
const open: readonly Place[] = ['meadow', 'quarry', 'coast', 'night', 'clouds', 'frost', 'works', 'dusk'];

// Four stages a world: a way through the open, one below or above it, another in the open, and a hall with the count.
const worlds: readonly (readonly string[])[] = [
  [
    'start plank blocks hill pit tower pipes bricks beetles star goal',
    'cavestart caveblocks cavepit caverun cavestep pipes blocks goal',
    'start beam gapbeam balcony highrun beams pit goal',
    'hallstart lava hallblocks firewheel lavabeams arena',
  ],
  [
    'start pit beetles bigstairs tower blocks twopits works tea goal',
    'start springs pipesrow bricks plank stairs flyers hill goal',
    'cavestart cavetunnel caverun cavelift cavehop cavestep goal',
    'hallstart hallblocks lava twowheels lowhall lavabeams arena',
  ],
  [
    'start plank pipes twopits flyers beetles lifts works goal',
    'start beams swing gapbeam screws balcony highrun beam goal',
    'start brushes bigstairs pipesrow star springs pit hill goal',
    'hallstart lavabeams firewheel lavalift hallblocks lava arena',
  ],
  [
    'start stairs springs flyers tower bricks chimneys pit goal',
    'cavestart caveblocks cavehop cavepit cavelift caverun cavetunnel goal',
    'start lifts plank works tea brushes twopits beetles goal',
    'hallstart lowhall twowheels lava lavalift hallblocks lavabeams arena',
  ],
  [
    'start gapbeam screws shaky balcony swing beams highrun goal',
    'start flyers lifts plank star chimneys bigstairs works goal',
    'start beam shaky swing highrun screws gapbeam balcony goal',
    'hallstart lavalift firewheel lavabeams lowhall twowheels hallblocks arena',
  ],
  [
    'start frost pit brushes hill plank pipesrow twopits goal',
    'cavestart cavestep cavetunnel cavelift cavehop cavepit caverun goal',
    'start frost springs lifts tower chimneys bigstairs flyers goal',
    'hallstart twowheels lavalift hallblocks lava lowhall lavabeams arena',
  ],
  [
    'start works chimneys brushes pipesrow lifts bricks twopits goal',
    'start shaky screws swing highrun gapbeam beams shaky goal',
    'cavestart cavehop cavelift caveblocks cavetunnel cavestep caverun cavepit goal',
    'hallstart lava twowheels lavalift lowhall lavabeams firewheel hallblocks arena',
  ],
  [
    'start brushes flyers works lifts chimneys star springs twopits goal',
    'cavestart cavetunnel cavelift cavehop caverun cavestep cavelift cavepit goal',
    'start shaky swing screws balcony shaky highrun gapbeam screws goal',
    'hallstart lavalift twowheels lavabeams lowhall hallblocks lava twowheels lavalift arena',
  ],
];

export const worldCount = worlds.length;
export const stageCount = 4;
/**
 * 14 rows of 16 pixels make 224, the height of the backdrop.
 */
const rows = 14;
/** Here the ground of every course begins. */
export const floor = 192;

/** The letters of a whole course, row by row, and where it lies. */
export function courseOf(world: number, stage: number): { place: Place; tiles: string[][] } {
  // World and stage count from 1, the lists from 0.
  const names = (worlds[world - 1]?.[stage - 1] ?? worlds[0]![0]!).split(' ');
  const place = names[0] === 'cavestart' ? 'cave' : names[0] === 'hallstart' ? 'hall' : open[world - 1]!;
  const tiles: string[][] = [];
  for (let row = 0; row < rows; row++) {
    // Pieces describe only the lower 11 rows, so the top three are made here: stone under ground,
    // air elsewhere. The ground at 192 is row 12 of the map and therefore row 9 of a piece.
    const above = row < 3 ? (place === 'cave' || place === 'hall' ? 'X' : '.').repeat(16) : '';
    // An unknown piece or an empty row becomes 16 cells of air. Pieces have to be 16 letters wide
    // to stay in line with the rows above; eleven of them then make 176 columns, or 2816 pixels.
    tiles.push(names.flatMap((name) => [...(above || pieces[name]?.[row - 3] || '.'.repeat(16))]));
  }
  // A cave ends in the open: where the crane stands, there is no ceiling.
  if (place === 'cave') for (let row = 0; row < 3; row++) tiles[row]!.fill('.', -16);
  return { place, tiles };
}
