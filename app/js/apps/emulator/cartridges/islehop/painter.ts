import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { ball, cloud, disc, fill, repeat, sky, stroke } from '../../kit/scenery.ts';
import type { Palette } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, type Ink, write, writeLines } from '../../kit/write.ts';
import { heroArt, thingArt } from './art.ts';
import { courses, type Shore } from './courses.ts';
import type { Foe } from './foes.ts';
import { heroHeight, type IsleHop } from './islehop.ts';
import { backOf, looks, palm } from './looks.ts';

const colours: Palette = {
  k: '#20142c',
  e: '#503020',
  w: '#ffffff',
  l: '#d0d8e8',
  m: '#8c98b8',
  n: '#283878',
  b: '#3868d8',
  B: '#88b0f8',
  r: '#e03848',
  R: '#901838',
  f: '#f88898',
  F: '#fcc8d0',
  Y: '#fff0a0',
  y: '#f8c030',
  o: '#b87020',
  s: '#fcc898',
  S: '#d88858',
  g: '#48b848',
  G: '#207838',
  1: '#fcc068',
  2: '#f08838',
  3: '#b04c20',
  4: '#fce0a8',
  5: '#28a8a0',
};
const things = new Sheet(thingArt, colours);
/** The chameleon takes the colours of the shore. */
const skins: Partial<Record<Shore, Palette>> = {
  jungle: { 1: '#c0f070', 2: '#70c040', 3: '#387828', 4: '#f0f8b0', 5: '#e06838' },
  cave: { 1: '#b8a8fc', 2: '#8068e0', 3: '#483898', 4: '#d8d0fc', 5: '#48d8d8' },
  reef: { 1: '#fcb0c0', 2: '#f06890', 3: '#a83868', 4: '#fce0e0', 5: '#f8b038' },
  volcano: { 1: '#f89878', 2: '#d84830', 3: '#801c20', 4: '#fcc8a0', 5: '#383040' },
  night: { 1: '#90c8f8', 2: '#4880d0', 3: '#284888', 4: '#c8e0fc', 5: '#f0d860' },
  cliffs: { 1: '#fcf0a0', 2: '#e8c848', 3: '#a08020', 4: '#fcfcd8', 5: '#5098e0' },
  lighthouse: { 1: '#f8c8e8', 2: '#c878c0', 3: '#784080', 4: '#fce8f8', 5: '#58c8a0' },
};
const plain = new Sheet(heroArt, colours);
const sheets = new Map<Shore, Sheet<keyof typeof heroArt>>();
function heroSheet(shore: Shore): Sheet<keyof typeof heroArt> {
  let sheet = sheets.get(shore);
  if (!sheet) sheets.set(shore, (sheet = skins[shore] ? plain.inColours(skins[shore]) : plain));
  return sheet;
}

const gold: Ink = ['#fffce0', '#fcec90', '#f8c840', '#e09020'];
const white = '#fcfcfc';
const edge = { edge: '#20142c' } as const;
const centred = { align: 'centre', ...edge } as const;

export function paintIslehop(context: Brush, game: IsleHop): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'map') paintMap(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else paintCourse(context, game);
}

// ── The course ──

function paintCourse(context: Brush, game: IsleHop): void {
  const { shore, name } = courses[game.course]!;
  const scroll = Math.round(game.scrollX);
  context.drawImage(backOf(shore, 'sky'), 0, 0);
  repeat(context, backOf(shore, 'far'), scroll * 0.15, 0, 256);
  repeat(context, backOf(shore, 'near'), scroll * 0.4, 0, 256);
  paintCells(context, game, shore, scroll);
  for (const { x, y } of game.planks) paintPlanks(context, Math.round(x - 8 - scroll), Math.round(y), 48);
  for (const { x, y, timer } of game.flowers)
    things.stand(context, timer > 0 ? 'flower1' : 'flower0', x + 8 - scroll, y + 16);
  for (const x of [game.goal.x, ...game.gates])
    if (x - scroll < 280) things.stand(context, 'mailbox', x + 8 - scroll, 169);
  for (const coin of game.coins) {
    if (coin.taken || Math.abs(coin.x - scroll - 128) > 150) continue;
    const name =
      coin.kind === 'coin' ? (['coin0', 'coin1', 'coin2', 'coin1'] as const)[(game.frame >> 3) & 3]! : coin.kind;
    things.draw(
      context,
      name,
      coin.x - scroll,
      coin.y + (coin.kind === 'stamp' ? Math.sin(game.frame / 14) * 3 - 4 : 0),
    );
  }
  for (const foe of game.enemies) if (foe.alive && foe.kind !== 'roller') paintFoe(context, game, foe, scroll);
  const { stray } = game;
  if (stray)
    heroSheet(shore).stand(
      context,
      stray.vx ? (game.frame & 8 ? 'alone0' : 'alone1') : 'alone',
      stray.x + 9 - scroll,
      stray.y + 23,
      stray.vx < 0,
    );
  paintHero(context, game, shore, scroll);
  paintWater(context, game, shore, scroll);
  for (const { kind, x, y, color } of game.fx) {
    if (kind === 'debris') fill(context, color, Math.round(x - scroll), Math.round(y), 3, 2);
    else write(context, kind, x - scroll, y, white, edge);
  }
  paintTop(context, game);
  if (game.paused) write(context, 'PAUSE', 128, 100, gold, centred);
  if (game.mode === 'over') write(context, 'GAME OVER', 128, 100, gold, centred);
  if (game.mode === 'clear') {
    write(context, inLanguage(['ПОЧТА ДОСТАВЛЕНА', 'MAIL DELIVERED']), 128, 70, gold, centred);
    if (game.holdsStamp)
      write(context, inLanguage(['И ЗОЛОТАЯ МАРКА!', 'AND THE GOLDEN STAMP!']), 128, 86, white, centred);
  } else if (game.timer < 130 && game.scrollX < 60) write(context, inLanguage(name), 128, 60, white, centred);
}

const cellPictures = new Map<string, OffscreenCanvas>();
function cellPicture(letter: string, shore: Shore, isTop: boolean, variant: number): OffscreenCanvas {
  const key = `${letter}${shore}${isTop}${variant}`;
  let picture = cellPictures.get(key);
  if (!picture)
    cellPictures.set(key, (picture = paintOnce(16, 22, (brush) => paintCell(brush, letter, shore, isTop, variant))));
  return picture;
}

/** Six rows above the cell are left free for grass. */
function paintCell(brush: Brush, letter: string, shore: Shore, isTop: boolean, variant: number): void {
  const [grass, shade, light, body, dark] = looks[shore].land;
  if (letter === 'B') {
    brush.drawImage(things.picture('barrel'), 0, 6);
    return;
  }
  if (letter === '=') {
    paintPlanks(brush, 0, 6, 16);
    return;
  }
  fill(brush, body, 0, 6, 16, 16);
  const stones =
    letter === 'X'
      ? [
          [0, 0, 9, 7],
          [10, 0, 6, 7],
          [0, 8, 5, 8],
          [6, 8, 10, 8],
        ]
      : [
          [2, 7, 5, 3],
          [10, 5, 4, 3],
          [6, 12, 6, 3],
        ];
  stones.forEach(([x, y, width, height], index) => {
    const left = letter === 'X' ? x! : (x! + variant * 5 + index) % 12;
    fill(brush, dark, left, y! + 6, width!, height!);
    fill(brush, light, left, y! + 6, width! - 1, height! - 1);
    if (letter === 'X') fill(brush, body, left + 1, y! + 7, width! - 2, height! - 2);
  });
  if (!isTop) return;
  fill(brush, shade, 0, 5, 16, 6);
  fill(brush, grass, 0, 4, 16, 4);
  for (let x = 0; x < 16; x += 2) {
    fill(brush, grass, x, 3 - ((x + variant * 3) % 3), 1, 3);
    fill(brush, shade, x + 1, 10, 1, 1 + ((x + variant) % 3));
  }
}

function paintPlanks(brush: Brush, x: number, y: number, width: number): void {
  fill(brush, '#482c18', x, y, width, 8);
  for (let plank = 0; plank < width; plank += 8) {
    fill(brush, '#d8a060', x + plank, y + 1, 7, 5);
    fill(brush, '#f8d090', x + plank, y + 1, 7, 1);
    fill(brush, '#a06c38', x + plank, y + 5, 7, 1);
  }
}

function paintCells(context: Brush, game: IsleHop, shore: Shore, scroll: number): void {
  const first = Math.floor(scroll / 16);
  game.tiles.forEach((row, r) => {
    for (let c = first; c <= first + 16; c++) {
      const letter = row[c];
      if (!letter) continue;
      const [x, y] = [c * 16 - scroll, r * 16 + game.top];
      if ('#X=B'.includes(letter)) {
        const above = game.tiles[r - 1]?.[c] ?? letter;
        context.drawImage(cellPicture(letter, shore, !'#XB'.includes(above), c % 3), x, y - 6);
      } else if (letter === '|') context.drawImage(palmPicture(shore, c % 2), x - 24, y - 62);
    }
  });
  // The earth goes on below the last row.
  const last = game.tiles.at(-1)!;
  for (let c = first; c <= first + 16; c++) {
    if (!'#X'.includes(last[c] ?? '.')) continue;
    for (const y of [200, 216])
      context.drawImage(cellPicture(last[c]!, shore, false, (c + 1) % 3), 0, 6, 16, 16, c * 16 - scroll, y, 16, 16);
  }
}

const palms = new Map<string, OffscreenCanvas>();
function palmPicture(shore: Shore, variant: number): OffscreenCanvas {
  const key = `${shore}${variant}`;
  let picture = palms.get(key);
  if (!picture) {
    const [grass, shade] = looks[shore].land;
    const isSand = shore === 'beach' || shore === 'reef' || shore === 'volcano';
    picture = paintOnce(72, 80, (brush) =>
      palm(brush, 26, 79, 52 + variant * 12, '#b88850', isSand ? '#30a040' : shade, isSand ? '#90e060' : grass),
    );
    palms.set(key, picture);
  }
  return picture;
}

function paintWater(context: Brush, game: IsleHop, shore: Shore, scroll: number): void {
  const [surf, light, middle, deep] = looks[shore].sea;
  const row = game.tiles.length - 1;
  const top = row * 16 + game.top;
  for (let c = Math.floor(scroll / 16); c <= Math.floor(scroll / 16) + 16; c++) {
    if (game.tiles[row]?.[c] !== '~') continue;
    const x = c * 16 - scroll;
    context.globalAlpha = 0.82;
    fill(context, middle, x, top + 2, 16, 12);
    fill(context, deep, x, top + 14, 16, 30);
    context.globalAlpha = 1;
    for (let dot = 0; dot < 16; dot += 2) {
      const wave = Math.round(Math.sin((c * 16 + dot + game.frame) / 10) * 2);
      fill(context, surf, x + dot, top + wave, 2, 2);
      fill(context, light, x + dot, top + wave + 2, 2, 2);
    }
  }
}

function paintFoe(context: Brush, game: IsleHop, foe: Foe, scroll: number): void {
  const beat = (game.frame >> 3) & 1;
  const [x, y] = [foe.x - scroll, foe.y];
  if (foe.kind === 'pelican') {
    if (foe.safe % 4 > 1) return;
    const pose =
      foe.timer % 330 >= 240
        ? 'pelican1'
        : (['pelican0', 'pelican1', 'pelican2', 'pelican1'] as const)[(game.frame >> 2) & 3]!;
    things.draw(context, pose, x - 12, y - 4, game.hero.x < foe.x);
  } else if (foe.kind === 'coconut')
    things.draw(context, `coco${(foe.timer >> 2) & 3}` as 'coco0', x - 2, y - 1, foe.vx < 0);
  else if (foe.kind === 'crab') things.stand(context, beat ? 'crab1' : 'crab0', x + 8, y + 17);
  else if (foe.kind === 'gull') things.draw(context, beat ? 'gull1' : 'gull0', x - 6, y - 5, foe.vx < 0);
  else if (foe.kind === 'puffer')
    things.draw(context, foe.timer % 130 < 70 ? 'puffer1' : 'puffer0', x - 4, y - 4, true);
  else things.draw(context, 'fish', x - 2, y - 1, foe.vx > 0);
}

function heroPose(game: IsleHop): keyof typeof heroArt {
  const { hero } = game;
  const step = Math.floor(hero.pace / 9) % 4;
  if (hero.rides) {
    if (game.tongueTimer > 0) return 'rideLick';
    if (hero.gliding) return 'rideGlide';
    if (!hero.ground) return 'rideJump';
    return hero.vx === 0 ? 'ride' : (['ride0', 'ride1', 'ride2', 'ride3'] as const)[step]!;
  }
  if (hero.gliding) return 'glide';
  if (!hero.ground) return hero.flies ? 'jump' : 'plainJump';
  if (!hero.flies) return 'plain';
  return hero.vx === 0 ? 'stand' : (['walk0', 'walk1', 'walk2', 'walk1'] as const)[step]!;
}

function paintHero(context: Brush, game: IsleHop, shore: Shore, scroll: number): void {
  const { hero } = game;
  if (hero.safe % 6 > 3 && game.mode === 'play') return;
  if (game.tongueTimer > 0 && hero.rides) {
    const { x, y, length } = game.tongue();
    const from = x - hero.dir * length;
    fill(context, '#901838', Math.round(Math.min(from, x) - scroll), y - 1, Math.round(length), 4);
    fill(context, '#f05870', Math.round(Math.min(from, x) - scroll), y, Math.round(length), 2);
    disc(context, '#f05870', x - scroll, y + 1, 4);
  }
  heroSheet(shore).stand(context, heroPose(game), hero.x + 9 - scroll, hero.y + heroHeight(hero) + 1, hero.dir < 0);
}

function paintTop(context: Brush, game: IsleHop): void {
  things.draw(context, 'coin0', 8, 6);
  write(context, digits(game.score, 6), 28, 10, white, edge);
  write(context, `♥×${game.lives}`, 92, 10, white, edge);
  things.draw(context, 'mango', 136, 5);
  write(context, `${game.mangos}/5`, 154, 10, white, edge);
  write(context, `*${game.exits}`, 216, 10, gold, edge);
}

// ── The map ──

let mapPicture: OffscreenCanvas | undefined;
function island(): OffscreenCanvas {
  mapPicture ??= paintOnce(256, 224, (brush) => {
    sky(brush, ['#1870b0', '#2088c0', '#28a0c8', '#38b0d0'], 0, 0, 256, 224);
    for (let wave = 0; wave < 90; wave++)
      fill(brush, wave % 3 ? '#48c0d8' : '#a0e8f0', (wave * 53) % 250, (wave * 37) % 220, 6 + (wave % 5), 1);
    const lands = [
      [60, 156, 46, 0.7],
      [104, 140, 44, 0.72],
      [70, 104, 30, 0.75],
      [118, 88, 40, 0.7],
      [158, 108, 48, 0.72],
      [200, 124, 36, 0.75],
      [204, 80, 30, 0.75],
      [164, 50, 26, 0.75],
    ] as const;
    for (const [grow, colour] of [
      [7, '#70d8d8'],
      [4, '#fcf0b0'],
      [0, '#e8c878'],
    ] as const)
      for (const [x, y, r, q] of lands) disc(brush, colour, x, y + (grow ? 0 : 2), r + grow, q);
    for (const [x, y, r, q] of lands) disc(brush, '#48a840', x, y, r - 5, q);
    for (const [x, y, r, q] of lands) disc(brush, '#70c850', x - 3, y - 4, r - 12, q);
    for (let row = 0; row < 40; row++) {
      fill(brush, '#785048', 152 - row * 0.9, 70 + row, row * 1.8, 1);
      fill(brush, '#a07060', 152 - row * 0.9, 70 + row, row * 0.6, 1);
    }
    fill(brush, '#f06020', 148, 69, 9, 4);
    cloud(brush, ['#f0e0d8', '#c0a8a8'], 158, 56, 7);
    for (const [x, y, size] of [
      [30, 150, 20],
      [70, 172, 18],
      [120, 160, 22],
      [136, 130, 18],
      [214, 140, 20],
      [186, 112, 18],
    ] as const)
      palm(brush, x, y, size, '#906030', '#186828', '#48a038');
    for (let row = 0; row < 22; row++) fill(brush, Math.floor(row / 5) % 2 ? '#d84858' : '#fff', 172, 22 + row, 7, 1);
    fill(brush, '#fce868', 172, 18, 7, 4);
    courses.slice(1).forEach(({ at: [x, y] }, index) => {
      const [fromX, fromY] = courses[index]!.at;
      const count = Math.round(Math.hypot(x - fromX, y - fromY) / 7);
      for (let dot = 1; dot < count; dot++)
        disc(brush, '#fcf0b0', fromX + ((x - fromX) * dot) / count, fromY + ((y - fromY) * dot) / count, 1);
    });
    for (const [x, y, size] of [
      [20, 40, 10],
      [236, 30, 9],
      [230, 190, 11],
    ] as const)
      cloud(brush, ['#fff', '#c0e0f0'], x, y, size);
  });
  return mapPicture;
}

function paintMap(context: Brush, game: IsleHop): void {
  context.drawImage(island(), 0, 0);
  courses.forEach(({ at: [x, y] }, index) => {
    const isDone = game.cleared.includes(index);
    disc(context, '#20142c', x, y, 6);
    disc(context, isDone ? '#f8c030' : game.isOpen(index) ? '#e03848' : '#8890a0', x, y, 4);
    if (isDone) fill(context, white, x - 2, y - 2, 2, 2);
    if (game.stamps.includes(index)) context.drawImage(things.picture('stamp'), 0, 0, 20, 22, x + 4, y - 12, 10, 11);
  });
  const chosen = courses[game.course]!;
  plain.stand(
    context,
    game.frame & 16 ? 'alone0' : 'alone',
    chosen.at[0],
    chosen.at[1] + 2 + Math.sin(game.frame / 10),
  );
  fill(context, '#20142c', 0, 198, 256, 26);
  fill(context, '#f8c030', 0, 198, 256, 1);
  write(context, inLanguage(chosen.name), 8, 204, white);
  write(context, inLanguage([`ВЫХОДОВ ${game.exits} ИЗ 26`, `${game.exits} EXITS OF 26`]), 8, 214, gold);
  write(context, `♥×${game.lives}`, 248, 214, white, { align: 'right' });
}

// ── Title and ending ──

let titlePicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  titlePicture ??= paintOnce(240, 104, (brush) => {
    const rows = ['#fffce0', '#fcf0a0', '#fcd858', '#f8b838', '#f09030', '#e86830', '#d84838'];
    for (const [word, left, top] of [
      ['ISLE', 20, 0],
      ['HOP!', 70, 46],
    ] as const) {
      const hop = (letter: number) => [0, -3, 2, -2][letter % 4]! + 4;
      for (const grow of [2, 1])
        eachDot(word, (x, y, letter) =>
          fill(
            brush,
            grow === 2 ? '#20142c' : '#1860a0',
            left + x * 5 - grow * 2,
            top + y * 6 + hop(letter) - grow,
            5 + grow * 4,
            6 + grow * 3,
          ),
        );
      eachDot(word, (x, y, letter) => fill(brush, rows[y]!, left + x * 5, top + y * 6 + hop(letter), 5, 6));
    }
  });
  return titlePicture;
}

function paintTitle(context: Brush, game: IsleHop): void {
  context.drawImage(backOf('beach', 'sky'), 0, 0);
  repeat(context, backOf('beach', 'far'), game.frame * 0.3, 0, 256);
  repeat(context, backOf('beach', 'near'), game.frame * 0.8, 0, 256);
  for (let c = 0; c < 18; c++) {
    const x = c * 16 - ((game.frame * 2) % 16);
    context.drawImage(cellPicture('#', 'beach', true, 0), x, 178);
    for (const y of [200, 216]) context.drawImage(cellPicture('#', 'beach', false, 1), 0, 6, 16, 16, x, y, 16, 16);
  }
  plain.stand(context, `ride${(game.frame >> 3) & 3}` as 'ride0', 110, 186);
  things.draw(context, (game.frame >> 3) & 1 ? 'gull1' : 'gull0', 178, 116 + Math.sin(game.frame / 18) * 6);
  context.drawImage(logo(), 8, 12);
  if (game.frame & 32) write(context, 'PRESS START', 128, 126, white, centred);
  write(context, '© 1993 MARIGOLD', 128, 210, white, centred);
}

function paintEnding(context: Brush, game: IsleHop): void {
  context.drawImage(backOf('lighthouse', 'sky'), 0, 0);
  context.drawImage(backOf('lighthouse', 'far'), 240, 0, 256, 230, 0, 0, 256, 230);
  fill(context, looks.lighthouse.land[2], 0, 190, 256, 40);
  fill(context, looks.lighthouse.land[0], 0, 188, 256, 4);
  ball(context, ['#fffce0', '#fcd868', '#e89838'], 140, 43, 7);
  plain.stand(context, 'alone', 60, 191);
  plain.stand(context, 'stand', 104, 191);
  stroke(context, '#20142c', 120, 178, 126, 174);
  const isWhole = game.exits >= 26;
  const text = inLanguage([
    `СМОТРИТЕЛЬ ЖДАЛ ЭТО ПИСЬМО\nСОРОК ЛЕТ.\n\nВ НЁМ ОДНА СТРОЧКА:\n«НЕ ЗАБУДЬ ВЫКЛЮЧИТЬ СВЕТ».\n\n${isWhole ? 'ВСЕ МАРКИ НАЙДЕНЫ.\nЛУКА ИДЁТ В ОТПУСК.' : 'А ПО ОСТРОВАМ ЕЩЁ ЛЕЖАТ\nЗОЛОТЫЕ МАРКИ.'}`,
    `THE KEEPER HAD WAITED\nFORTY YEARS FOR THIS LETTER.\n\nIT HAS ONE LINE:\n"DON'T FORGET THE LIGHT".\n\n${isWhole ? 'EVERY STAMP IS FOUND.\nLUKA TAKES HIS HOLIDAY.' : 'AND GOLDEN STAMPS STILL LIE\nABOUT THE ISLANDS.'}`,
  ]);
  if (rollStaff(context, game.id, game.timer)) return;
  writeLines(context, text.slice(0, Math.floor(game.timer / 3)), 128, 60, white, centred);
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 208, gold, centred);
}

export function paintLabel(context: Brush): void {
  context.drawImage(backOf('beach', 'sky'), 0, 60, 80, 54, 0, 0, 40, 27);
  context.drawImage(backOf('beach', 'far'), 200, 118, 80, 20, 0, 12, 40, 10);
  fill(context, '#fcf0b0', 0, 21, 40, 6);
  context.drawImage(plain.picture('ride'), -2, -17);
}
