/*
 * Draws each screen of the game from its current state without altering it. paintAcornduo picks
 * the screen by mode; pause, dying, clear and over share the room view and differ in what paintTop
 * and paintHero add. The still parts of a room, its wall, planks and floor, are painted once and
 * kept, and the moving things are drawn over them on each call. Animation comes from the game's
 * frame counter and from the pace of the figures, so nothing here keeps time itself.
 */
import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOver } from '../../kit/over.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { cloud, disc, fill, ridge, stars } from '../../kit/scenery.ts';
import { drawExplosionSprite, type Palette } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import type { AcornDuo, Crate } from './acornduo.ts';
import { art } from './art.ts';
import type { Enemy } from './enemies.ts';
import { planOf, roomCount, zoneNames } from './zones.ts';

/**
 * The letters are case-sensitive: r and R, g and G or v and V are different colours.
 */
const colours: Palette = {
  k: '#101010',
  r: '#d84818',
  R: '#882808',
  o: '#f09030',
  y: '#fcd848',
  w: '#fcfcfc',
  g: '#8c8c98',
  l: '#d0d0d8',
  d: '#484858',
  b: '#0070e8',
  G: '#38a038',
  v: '#8048c8',
  V: '#b888f0',
  c: '#90d8f8',
};
const sheet = new Sheet(art, colours);
const white = '#fcfcfc';
/**
 * Has to agree with the game's ground: 14 + 10 rows * 16 = 174.
 */
const floor = 174;

/**
 * The scenery of one zone: the wall colour, three tones for planks and floor, and a function that
 * paints the background between them.
 */
interface Look {
  wall: string;
  plank: readonly [top: string, body: string, dark: string];
  decorate(brush: Brush): void;
}

function bricks(brush: Brush, light: string, joint: string): void {
  for (let y = 30; y < floor; y += 8) {
    fill(brush, joint, 0, y, 256, 1);
    for (let x = (y / 8) % 2 ? 8 : 0; x < 256; x += 16) fill(brush, joint, x, y, 1, 8);
    // The start moves 8 to the left with each row, 2 at y 30 and -6 at y 38, so the light strokes
    // run in slanting lines.
    for (let x = ((y * 7) % 64) - 16; x < 256; x += 64) fill(brush, light, x + 2, y + 2, 12, 1);
  }
}

function jars(brush: Brush, x: number, y: number, count: number): void {
  for (let jar = 0; jar < count; jar++) {
    const left = x + jar * 11;
    fill(brush, '#90d8f8', left, y, 8, 10);
    // The colour depends on the shelf's x as well as the jar, so shelves can begin with different
    // colours.
    fill(brush, ['#d84818', '#f09030', '#38a038', '#8048c8'][(jar + x) % 4]!, left + 1, y + 3, 6, 6);
    fill(brush, '#d0d0d8', left, y - 2, 8, 2);
  }
}

/**
 * Indexed by zone, and the title borrows entry 4. A further zone needs an entry here, because
 * roomPicture relies on finding one.
 */
const looks: readonly Look[] = [
  {
    wall: '#281408',
    plank: ['#f0b060', '#a86028', '#502808'],
    decorate: (brush) => {
      bricks(brush, '#48240c', '#1c0c04');
      for (const [x, y, count] of [
        [12, 60, 5],
        [90, 48, 6],
        [20, 106, 4],
        [78, 104, 3],
      ] as const) {
        jars(brush, x, y, count);
        fill(brush, '#805020', x - 3, y + 10, count * 11 + 3, 3);
      }
    },
  },
  {
    wall: '#101830',
    plank: ['#fcd848', '#606878', '#202838'],
    decorate: (brush) => {
      for (let x = 0; x < 256; x += 32) {
        fill(brush, '#1c2848', x, 30, 30, 144);
        fill(brush, '#283860', x, 30, 30, 1);
        fill(brush, '#0c1020', x + 30, 30, 2, 144);
      }
      for (const [x, y, r] of [
        [40, 70, 17],
        [76, 92, 12],
        [200, 64, 20],
      ] as const) {
        disc(brush, '#38486c', x, y, r);
        disc(brush, '#1c2848', x, y, r - 4);
        // Six teeth, 1.047 radians or about 60 degrees apart, shifted by 2 to centre their 5 by 5
        // squares on the rim.
        for (let spoke = 0; spoke < 6; spoke++)
          fill(
            brush,
            '#38486c',
            Math.round(x + Math.cos(spoke * 1.047) * r) - 2,
            Math.round(y + Math.sin(spoke * 1.047) * r) - 2,
            5,
            5,
          );
        disc(brush, '#8c8c98', x, y, 3);
      }
      // The step is 12, so every second piece is divisible by 24 and black, and the ones between
      // are yellow.
      for (let x = 0; x < 256; x += 12) fill(brush, x % 24 ? '#fcd848' : '#101010', x, 34, 12, 5);
    },
  },
  {
    wall: '#184868',
    plank: ['#fcfcfc', '#88c0e0', '#305878'],
    decorate: (brush) => {
      for (let y = 30; y < floor; y += 16)
        for (let x = 0; x < 256; x += 16) {
          fill(brush, '#205878', x, y, 15, 15);
          fill(brush, '#3878a0', x, y, 15, 1);
        }
      // The remainder varies the length of the icicles between 5 and 17 without a random number: x
      // 7 gives 5 + 35 % 13 = 14.
      for (let x = 0; x < 256; x += 7) fill(brush, '#d8f4fc', x, 30, 4, 5 + ((x * 5) % 13));
      for (const x of [46, 150, 216]) {
        fill(brush, '#8c8c98', x, 30, 1, 26);
        disc(brush, '#c87888', x, 66, 9, 1.3);
        fill(brush, '#fcd8d8', x - 3, 60, 2, 10);
      }
    },
  },
  {
    wall: '#300808',
    plank: ['#f87838', '#703828', '#300c08'],
    decorate: (brush) => {
      bricks(brush, '#501410', '#1c0404');
      for (const [x, width] of [
        [14, 54],
        [104, 46],
        [190, 52],
      ] as const) {
        fill(brush, '#484858', x, 84, width, 90);
        fill(brush, '#8c8c98', x, 84, 4, 90);
        disc(brush, '#484858', x + width / 2, 84, width / 2, 0.5);
        disc(brush, '#101010', x + width / 2, 132, 13);
        disc(brush, '#f05818', x + width / 2, 134, 10);
        disc(brush, '#fcd848', x + width / 2, 137, 5);
        fill(brush, '#484858', x + width / 2 - 4, 30, 9, 50);
      }
    },
  },
  {
    wall: '#0c1038',
    plank: ['#d0d0d8', '#585068', '#201c30'],
    decorate: (brush) => {
      stars(brush, 9, 60, 256, 120, [white, '#90a8e0']);
      disc(brush, '#fcf0c0', 208, 58, 16);
      // A second disc in the wall colour covers part of the first and leaves a crescent.
      disc(brush, '#0c1038', 214, 54, 14);
      cloud(brush, ['#303868', '#202850'], 70, 64, 11);
      ridge(brush, '#181c48', { seed: 5, width: 256, base: 136, height: 12, bottom: floor });
      for (let house = 0; house < 9; house++) {
        const [x, y] = [house * 29, 128 + ((house * 13) % 22)];
        fill(brush, '#080c28', x, y, 26, floor - y);
        // Each row is 2 narrower than the one below, from 26 down to 4, which makes a pointed
        // roof.
        for (let row = 0; row < 12; row++) fill(brush, '#080c28', x + row, y - row, 26 - row * 2, 1);
        fill(brush, '#fcd848', x + 8, y + 8, 4, 5);
      }
    },
  },
  {
    wall: '#301840',
    plank: ['#fcd848', '#984828', '#401808'],
    decorate: (brush) => {
      for (let x = 0; x < 256; x += 16) {
        fill(brush, '#3c2050', x, 30, 8, 144);
        // Every other strip is shifted by 12, half the spacing, so the marks stand in a staggered
        // pattern.
        for (let y = 40; y < 160; y += 24) fill(brush, '#583070', x + 2, y + (x % 32 ? 12 : 0), 4, 4);
      }
      for (const [x, y, width, height] of [
        [24, 48, 40, 30],
        [106, 42, 44, 36],
        [190, 50, 40, 28],
      ] as const) {
        fill(brush, '#fcd848', x - 3, y - 3, width + 6, height + 6);
        fill(brush, '#184038', x, y, width, height);
        disc(brush, '#f09030', x + width / 2, y + height / 2 + 2, 8);
        fill(brush, '#101010', x + width / 2 - 7, y + 4, 14, 6);
      }
      fill(brush, '#702820', 0, 156, 256, 18);
      fill(brush, '#984038', 0, 156, 256, 2);
    },
  },
];

/**
 * Finished backgrounds by zone and room. They hold just what stays fixed, so the door, crates and
 * figures must be drawn separately.
 */
const rooms = new Map<string, OffscreenCanvas>();
function roomPicture(zone: number, room: number): OffscreenCanvas {
  const key = `${zone}:${room}`;
  let picture = rooms.get(key);
  if (!picture) {
    const { wall, plank, decorate } = looks[zone]!;
    picture = paintOnce(256, 224, (brush) => {
      fill(brush, wall, 0, 0, 256, 224);
      decorate(brush);
      const [top, body, dark] = plank;
      planOf(zone, room).forEach((row, r) => {
        [...row].forEach((letter, c) => {
          // Of the plan's letters, just the planks are painted here; those for crates and enemies
          // become objects in the game. The offset of 14 below matches the game's top, so the
          // pictures sit where the bodies land.
          if (letter !== '=') return;
          const [x, y] = [c * 16, r * 16 + 14];
          fill(brush, dark, x, y, 16, 10);
          fill(brush, body, x, y + 1, 16, 7);
          fill(brush, top, x, y, 16, 2);
          fill(brush, dark, x + 15, y + 2, 1, 6);
          fill(brush, top, x + 3, y + 4, 2, 1);
        });
      });
      for (let x = 0; x < 256; x += 16) {
        // Tiles run from 174 to the lower edge at 224. The first row gets the bright edge, and the
        // last, at 222, is cut off by the picture.
        for (let y = floor; y < 224; y += 16) {
          fill(brush, dark, x, y, 16, 16);
          fill(brush, body, x, y, 15, 15);
          fill(brush, y === floor ? top : body, x, y, 16, 3);
          fill(brush, dark, x + 4, y + 7, 7, 1);
        }
      }
    });
    rooms.set(key, picture);
  }
  return picture;
}

/**
 * The modes not named here all show the room.
 */
export function paintAcornduo(context: Brush, game: AcornDuo): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'card') paintCard(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else paintRoom(context, game);
}

function paintRoom(context: Brush, game: AcornDuo): void {
  context.drawImage(roomPicture(game.zone, game.room), 0, 0);
  paintDoor(context, game);
  // The carried crate is left out of the loop and drawn by paintHero, so that it lies over her and
  // covers her when she hides.
  const held = typeof game.hero.holding === 'number' ? game.crates[game.hero.holding] : undefined;
  for (const crate of game.crates) if (crate.active && crate !== held) paintCrate(context, crate);
  for (const { kind, x, y } of game.prizes) {
    if (kind === 'fizzwing') sheet.draw(context, game.frame & 4 ? 'fizz0' : 'fizz1', x - 4, y - 3);
    else sheet.draw(context, kind, x - 1, y);
  }
  // After a hit the enemy is missing for two counts in six, which makes it blink while it cannot
  // be struck.
  for (const enemy of game.enemies) if (enemy.alive && enemy.safe % 6 < 4) paintEnemy(context, game, enemy);
  paintPartner(context, game);
  paintHero(context, game, held);
  for (const { x, y } of game.spits) {
    disc(context, '#101010', x, y, 4);
    disc(context, '#f87838', x, y, 2);
  }
  for (const { kind, x, y, color, timer = 0 } of game.fx) {
    if (kind === 'debris') fill(context, color, Math.round(x), Math.round(y), 4, 3);
    else if (timer >= 0) drawExplosionSprite(context, x, y, timer);
  }
  paintTop(context, game);
}

function paintDoor(context: Brush, game: AcornDuo): void {
  fill(context, '#101010', 234, floor - 34, 22, 34);
  fill(context, game.doorOpen ? '#fcf0c0' : '#684020', 236, floor - 32, 20, 32);
  if (game.doorOpen) {
    // Shown for 16 frames and hidden for 16.
    if (game.frame & 16) write(context, 'GO►', 206, floor - 44, '#fcd848', { edge: '#101010' });
  } else for (const y of [26, 16, 6]) fill(context, '#402008', 236, floor - y, 20, 1);
}

const paintCrate = (context: Brush, { kind, x, y }: Crate): void =>
  sheet.draw(context, kind === 'wood' ? 'crate' : kind, x, y);

function paintEnemy(context: Brush, game: AcornDuo, enemy: Enemy): void {
  // Changes every 8 frames, the same for all enemies, whereas the can below runs through four
  // pictures at 4 frames each.
  const step = (game.frame >> 3) & 1;
  const flip = enemy.pace < 0;
  if (enemy.kind === 'can')
    sheet.draw(context, `can${(game.frame >> 2) & 3}` as 'can0', enemy.x - 1, enemy.y - 1, flip);
  else if (enemy.kind === 'moth') sheet.draw(context, step ? 'moth1' : 'moth0', enemy.x - 3, enemy.y - 2);
  else if (enemy.kind === 'stoat') sheet.stand(context, step ? 'stoat1' : 'stoat0', enemy.x + 9, enemy.y + 23, flip);
  else if (enemy.kind === 'foreman')
    sheet.stand(context, step ? 'foreman1' : 'foreman0', enemy.x + 13, enemy.y + 33, flip);
  else sheet.stand(context, `chief${game.zone}` as 'chief0', enemy.x + 22, enemy.y + 52, flip);
}

function paintPartner(context: Brush, game: AcornDuo): void {
  const { partner } = game;
  // A carried partner is drawn 5 higher, which closes the gap between him and her hands.
  const isUp = game.hero.holding === 'partner';
  const pose =
    partner.thrown || isUp
      ? 'badgerBall'
      : partner.vx === 0
        ? 'badger'
        : Math.floor(partner.pace / 8) % 2
          ? 'badger1'
          : 'badger0';
  sheet.stand(context, pose, partner.x + 7, partner.y + (isUp ? 20 : 25), partner.dir < 0);
}

function paintHero(context: Brush, game: AcornDuo, held?: Crate): void {
  const { hero } = game;
  // Tied to play on purpose: a hit sets safe to 100 and stepDying does not count it down, so 100 %
  // 6 = 4 would hide her for the whole fall.
  const blinks = hero.safe % 6 > 3 && game.mode === 'play';
  // The middle of a body 14 wide, and one below its feet at y + 24.
  const [x, feet] = [hero.x + 7, hero.y + 25];
  const step = Math.floor(hero.pace / 8) % 2;
  if (!blinks && !hero.hiding) {
    const pose =
      hero.holding !== null
        ? hero.vx
          ? step
            ? 'carry1'
            : 'carry0'
          : 'carry'
        : !hero.ground
          ? 'jump'
          : hero.vx
            ? step
              ? 'walk1'
              : 'walk0'
            : 'stand';
    sheet.stand(context, pose, x - 1, feet, hero.dir < 0);
  }
  if (held) paintCrate(context, held);
  // Under the crate just two white eyes are seen, drawn after it so that they show.
  if (hero.hiding)
    for (const eye of [4, 10]) fill(context, white, Math.round(hero.x - 1 + eye), Math.round(hero.y + 14), 2, 3);
  // Steady at first; in the last 100 steps he flickers as a sign that the protection is ending.
  if (hero.fizzTimer > 0 && (hero.fizzTimer > 100 || hero.fizzTimer & 4)) {
    sheet.draw(
      context,
      game.frame & 2 ? 'fizz0' : 'fizz1',
      x - 12 + Math.cos(game.frame / 9) * 22,
      hero.y - 2 + Math.sin(game.frame / 9) * 12,
      Math.sin(game.frame / 9) > 0,
    );
  }
}

function paintTop(context: Brush, game: AcornDuo): void {
  fill(context, '#101010', 0, 0, 256, 26);
  // Five places, the same limit to which the game lets hearts grow; lost ones are drawn in grey.
  for (let heart = 0; heart < 5; heart++)
    write(context, '♥', 8 + heart * 9, 9, heart < game.hearts ? '#f83800' : '#383838');
  write(context, digits(game.score, 6), 66, 9, white);
  sheet.draw(context, 'acorn', 124, 6);
  write(context, digits(game.acorns, 2), 140, 9, white);
  write(context, `×${game.lives}`, 168, 9, white);
  write(context, `${game.zone + 1}-${game.room + 1}/${roomCount}`, 204, 9, '#fcd848');
  const style = { align: 'centre', edge: '#101010' } as const;
  if (game.mode === 'pause') write(context, 'PAUSE', 128, 92, white, style);
  if (game.mode === 'over') paintOver(context, 82, game.credits, game.timer);
  if (game.mode === 'clear')
    write(context, inLanguage(['ПОЛКА СНОВА НАША!', 'THE SHELF IS OURS AGAIN!']), 128, 80, '#fcd848', style);
}

// ── Other screens ──

let logoPicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  logoPicture ??= paintOnce(248, 92, (brush) => {
    for (const [word, x, y, tones] of [
      ['ACORN', 24, 0, ['#fcf0c0', '#fcd848', '#f8b030', '#f09030', '#e07020', '#c85018', '#a03810']],
      ['DUO', 76, 46, ['#fcfcfc', '#d0f0fc', '#90d8f8', '#50b0f0', '#2888e0', '#1060c0', '#084898']],
    ] as const) {
      // All dark squares of a word come before the coloured ones, otherwise the outline of one dot
      // would cover its neighbour. Each row of dots takes its own tone, so there are seven tones
      // for seven rows.
      eachDot(word, (dx, dy) => fill(brush, '#101010', x + dx * 5 - 2, y + dy * 6, 9, 9));
      eachDot(word, (dx, dy) => fill(brush, tones[dy]!, x + dx * 5, y + dy * 6 + 1, 5, 6));
    }
  });
  return logoPicture;
}

function paintTitle(context: Brush, game: AcornDuo): void {
  context.drawImage(roomPicture(4, 0), 0, 0);
  // Clears part of the borrowed background with its own wall colour, so the area behind the lower
  // logo stays plain.
  fill(context, looks[4]!.wall, 100, 90, 156, 50);
  context.drawImage(logo(), 4, 12);
  sheet.stand(context, game.frame & 8 ? 'walk0' : 'walk1', 104, floor + 1);
  sheet.stand(context, game.frame & 8 ? 'badger0' : 'badger1', 146, floor + 1);
  sheet.draw(
    context,
    game.frame & 2 ? 'fizz0' : 'fizz1',
    116 + Math.cos(game.frame / 24) * 40,
    120 + Math.sin(game.frame / 12) * 8,
  );
  if (game.frame & 32) write(context, 'PRESS START', 128, 190, white, { align: 'centre', edge: '#101010' });
  write(context, '© 1991 MARIGOLD', 128, 208, '#fcd848', { align: 'centre', edge: '#101010' });
}

function paintCard(context: Brush, game: AcornDuo): void {
  fill(context, '#101010', 0, 0, 256, 224);
  write(context, `ZONE ${game.zone + 1}`, 128, 70, '#fcd848', { align: 'centre' });
  write(context, inLanguage(zoneNames[game.zone]!), 128, 88, white, { align: 'centre' });
  sheet.stand(context, 'carry', 112, 140);
  sheet.stand(context, 'badgerBall', 113, 118);
  // The story is told on the first zone's card alone.
  if (game.zone > 0) return;
  const story = inLanguage([
    'БАРОН ХОРЁК ЗАКАТАЛ В БАНКИ\nВСЕ ЗИМНИЕ ЗАПАСЫ ЛЕСА.\nЧИРА И РАСКЕЛЬ ИДУТ ЗА СВОИМИ.',
    'BARON POLECAT HAS BOTTLED\nTHE WINTER STORES OF THE WOOD.\nCHIRA AND RASKEL WANT THEIRS.',
  ]);
  writeLines(context, story, 128, 160, '#90d8f8', { align: 'centre' });
}

function paintEnding(context: Brush, game: AcornDuo): void {
  fill(context, '#3880c8', 0, 0, 256, 224);
  cloud(context, [white, '#a8d0f0'], 50, 40, 10);
  cloud(context, [white, '#a8d0f0'], 206, 56, 12);
  fill(context, '#f0f4fc', 0, floor, 256, 50);
  fill(context, '#683818', 178, 104, 52, 72);
  fill(context, '#905028', 178, 104, 8, 72);
  disc(context, '#f0f4fc', 204, 103, 29, 0.3);
  disc(context, '#101010', 202, 150, 12, 1.4);
  for (let acorn = 0; acorn < 12; acorn++)
    sheet.draw(context, 'acorn', 20 + (acorn % 6) * 11, floor - 14 - Math.floor(acorn / 6) * 11);
  sheet.stand(context, 'carry', 110, floor + 1);
  sheet.stand(context, 'badger', 146, floor + 1, true);
  const text = inLanguage([
    'ЗАПАСЫ ДОМА, И ИХ ХВАТИТ\nДО ВЕСНЫ. ДАЖЕ РАСКЕЛЮ.\n\nБАРОНУ ОСТАВИЛИ ОДНУ БАНКУ.\nОН ЕЁ ПОКА НЕ ОТКРЫЛ:\nРУКИ НЕ ТЕ.',
    'THE STORES ARE HOME AND WILL\nLAST TILL SPRING. EVEN RASKEL.\n\nTHEY LEFT THE BARON ONE JAR.\nHE HAS NOT OPENED IT YET:\nWRONG PAWS.',
  ]);
  // Once rollStaff reports true, the text and the score are left out.
  if (rollStaff(context, game.id, game.timer)) return;
  // A letter appears every three steps, 30 of them at timer 90; past the end, slice simply returns
  // the whole text.
  writeLines(context, text.slice(0, Math.floor(game.timer / 3)), 128, 20, white, { align: 'centre', edge: '#103058' });
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 204, '#103058', { align: 'centre' });
}

export function paintLabel(context: Brush): void {
  // Takes an 80 by 54 piece of the first room and shrinks it to half size, 40 by 27, before the
  // figures go on top.
  context.drawImage(roomPicture(0, 0), 10, 50, 80, 54, 0, 0, 40, 27);
  sheet.stand(context, 'carry', 13, 28);
  sheet.draw(context, 'badgerBall', 13, -4);
}
