import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { disc, fill } from '../../kit/scenery.ts';
import { drawPixelSprite, type Palette, type Rows, rowsOf } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, type Ink, write, writeLines } from '../../kit/write.ts';
import { arenaOf } from './arenas.ts';
import { fighterArt, gearArt, headPlaces, skeletonArt } from './art.ts';
import type { BladeClash, Fighter, Projectile } from './bladeclash.ts';
import { type FighterDef, fighters } from './fighters.ts';

const poses: Record<string, Rows> = Object.fromEntries(
  Object.entries(fighterArt).map(([name, art]) => [name, rowsOf(art)]),
);
const gears: Record<string, Rows> = Object.fromEntries(
  Object.entries(gearArt).map(([name, art]) => [name, rowsOf(art)]),
);
const bones = rowsOf(skeletonArt.bones);
const gold: Ink = ['#fffcd0', '#fce070', '#f8b030', '#d06810'];
const blood: Ink = ['#fca088', '#f84028', '#c81010', '#780808'];
const white = '#fcfcfc';
const edge = { align: 'centre', edge: '#100408' } as const;
const cell = 2.8;

const gearColours: Palette = {
  y: '#f8d850',
  w: '#fcfcfc',
  i: '#90e0fc',
  g: '#888898',
  G: '#d8d8e0',
  r: '#f83020',
  k: '#181820',
};

/** What is seen of a fighter. */
type Posed = Pick<Fighter, 'x' | 'y' | 'pose' | 'health' | 'freeze'>;
const posing = (x: number, y: number, pose: string): Posed => ({ x, y, pose, health: 100, freeze: 0 });

export function drawFighter(context: Brush, fighter: Posed, def: FighterDef, flipX: boolean, isSkeleton = false): void {
  const [x, y] = [Math.round(fighter.x), Math.round(fighter.y)];
  if (isSkeleton) {
    drawPixelSprite(context, bones, { w: '#fcfcfc', k: '#d82800' }, x, y + 8, 3, flipX);
    return;
  }
  const isFrozen = fighter.freeze > 0;
  const palette: Palette = isFrozen
    ? { k: '#1848a8', s: '#80e8ff', m: '#fcfcfc', c: '#3cbcfc', b: '#1848a8', y: '#fce000' }
    : { k: '#181820', s: '#fca044', m: def.mask, c: def.color, b: '#303030', y: '#fce000' };
  const pose = fighter.health <= 20 && fighter.pose === 'idle' ? 'dizzy' : fighter.pose;
  const name = poses[pose] ? pose : 'idle';
  drawPixelSprite(context, poses[name]!, palette, x, y, cell, flipX);
  if (isFrozen || name === 'fall') return;
  const [headX, headY] = headPlaces[name]!;
  const left = flipX ? 20 - headX - 6 : headX - 5;
  drawPixelSprite(context, gears[def.gear]!, gearColours, x + left * cell, y + (headY - 5) * cell, cell, flipX);
}

export function paintBladeclash(context: Brush, game: BladeClash): void {
  const screens = {
    title: paintTitle,
    select: paintSelect,
    versus: paintVersus,
    play: paintFight,
    pause: paintFight,
    lost: paintLost,
    ending: paintEnding,
  };
  screens[game.mode](context, game);
}

// ── The fight ──

/** Which frame of a lasting pose is seen now. */
function seen(fighter: Posed, frame: number): Posed {
  const others: Record<string, readonly string[]> = { idle: ['idle', 'idle2'], walk: ['walk', 'walk2'] };
  const frames = others[fighter.pose];
  if (fighter.pose === 'flykick') return { ...fighter, pose: 'kick' };
  if (!frames || (fighter.pose === 'idle' && fighter.health <= 20)) return fighter;
  return { ...fighter, pose: frames[Math.floor(frame / (fighter.pose === 'walk' ? 9 : 22)) % 2]! };
}

function paintFight(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(game.opponentIndex), 0, 0);
  const { player, opponent, frame } = game;
  for (const { x, y } of [player, opponent]) {
    context.globalAlpha = 0.35;
    disc(context, '#000', x + 28, 200, Math.max(10, 26 - (118 - y) / 6), 0.2);
    context.globalAlpha = 1;
  }
  const pair = [
    { fighter: player, def: game.playerDef, other: opponent, pace: frame },
    { fighter: opponent, def: game.opponentDef, other: player, pace: frame + 9 },
  ] as const;
  const [winner, loser] = game.champion === 0 ? pair : [pair[1], pair[0]];
  const draw = ({ fighter, def, other, pace }: (typeof pair)[number]) =>
    drawFighter(context, seen(fighter, pace), def, fighter.x > other.x);
  if (game.finished && game.phaseTimer > 40) {
    const { fighter, def } = winner;
    const end = { player: fighter, playerDef: def, opponent: loser.fighter, opponentDef: loser.def, frame };
    ends[def.special](context, end, game.phaseTimer - 40);
  } else draw(loser);
  draw(winner);
  for (const shot of game.projectiles) paintShot(context, game, shot);
  for (const { kind, x, y, color, timer = 0 } of game.fx) {
    const size = kind === 'smoke' ? Math.max(1, 6 - timer / 4) : 3;
    fill(context, color, Math.round(x), Math.round(y), Math.round(size), Math.round(size));
  }
  if (game.finished && game.phaseTimer < 40 && game.phaseTimer % 8 < 4) fill(context, '#d80000', 0, 0, 256, 224);
  paintBars(context, game);
  paintWords(context, game);
  if (game.shoutTimer > 0) paintReferee(context, game.shoutTimer);
}

/** The winner as the player, the loser as his opponent. */
type End = Pick<BladeClash, 'player' | 'playerDef' | 'opponent' | 'opponentDef' | 'frame'>;

/** The loser as a picture that can be cut and squeezed. */
const losers = new Map<string, OffscreenCanvas>();
function loserOf({ opponentDef: def }: End): OffscreenCanvas {
  const key = `${def.name}${def.color}`;
  let picture = losers.get(key);
  if (!picture) {
    picture = paintOnce(64, 84, (brush) => drawFighter(brush, posing(4, 0, 'hit'), def, true));
    losers.set(key, picture);
  }
  return picture;
}

/** How a fight ends that was ended on purpose: each fighter has his way. */
const ends: Record<FighterDef['special'], (context: Brush, game: End, time: number) => void> = {
  /** The chain brings back more than it should. */
  harpoon(context, game, time) {
    const { player, opponent, opponentDef } = game;
    const flipX = opponent.x > player.x;
    drawFighter(context, posing(opponent.x, 118, 'fall'), opponentDef, flipX);
    const way = Math.min(1, time / 30);
    const x = opponent.x + (player.x + (flipX ? 40 : -40) - opponent.x) * way;
    drawFighter(context, posing(x, 118, 'idle'), opponentDef, flipX, true);
    if (way < 1) fill(context, '#a8a8b0', Math.min(x, player.x) + 28, 148, Math.abs(x - player.x), 2);
  },
  /** Frozen through, and then it rains ice. */
  ice(context, game, time) {
    const { player, opponent, opponentDef } = game;
    if (time < 40) {
      const shakes = time > 24 ? (time % 4 < 2 ? 1 : -1) : 0;
      drawFighter(
        context,
        { ...posing(opponent.x + shakes, 118, 'hit'), freeze: 1 },
        opponentDef,
        opponent.x > player.x,
      );
      return;
    }
    for (let shard = 0; shard < 34; shard++) {
      const age = time - 40;
      const x = opponent.x + 28 + ((shard * 37) % 41) - 20 + (((shard * 13) % 7) - 3) * age * 0.28;
      const y = Math.min(198, 124 + ((shard * 29) % 70) - (shard % 5) * age * 0.4 + age * age * 0.07);
      fill(
        context,
        ['#d8fcff', '#80e8ff', '#3cbcfc', '#1848a8'][shard % 4]!,
        Math.round(x),
        Math.round(y),
        3 + (shard % 3),
        3,
      );
    }
  },
  /** Caught by the feet, and up he goes. */
  net(context, game, time) {
    const { opponent } = game;
    const rise = Math.min(96, time * 2.4);
    const swing = Math.round(Math.sin(time / 14) * (rise / 16));
    const picture = loserOf(game);
    const [x, y] = [Math.round(opponent.x) - 4 + swing, Math.round(118 - rise)];
    fill(context, '#b8a870', x + 31, 0, 2, y + 4);
    for (let row = 0; row < 84; row++) context.drawImage(picture, 0, 83 - row, 64, 1, x, y + row, 64, 1);
    for (let line = 0; line < 70; line += 7) fill(context, '#f0e8c0', x + 17, y + 6 + line, 38, 1);
    for (let line = 0; line < 42; line += 7) fill(context, '#f0e8c0', x + 17 + line, y + 6, 1, 66);
  },
  /** His own shadow opens. */
  shadow(context, game, time) {
    const { opponent } = game;
    const sunk = Math.min(84, Math.max(0, time - 14) * 1.6);
    disc(context, '#08080c', opponent.x + 28, 200, Math.min(34, time * 2), 0.22);
    const left = Math.round(84 - sunk);
    if (left > 0)
      context.drawImage(loserOf(game), 0, 0, 64, left, Math.round(opponent.x) - 4, Math.round(118 + sunk), 64, left);
    else
      for (const eye of [20, 32]) fill(context, game.frame % 90 < 6 ? '#08080c' : white, opponent.x + eye, 198, 4, 2);
  },
  /** Flat, like everything he does. */
  hammer(context, game, time) {
    const share = Math.max(0.1, 1 - time / 7);
    const [width, height] = [Math.round(64 * (1.5 - share / 2)), Math.round(84 * share)];
    const x = Math.round(game.opponent.x + 28 - width / 2);
    context.drawImage(loserOf(game), 0, 0, 64, 84, x, 201 - height, width, height);
    if (time < 26)
      for (const side of [-1, 1])
        disc(context, '#c8b8a0', game.opponent.x + 28 + side * (20 + time * 1.6), 196, Math.max(1, 9 - time / 3));
  },
};

function paintShot(context: Brush, game: BladeClash, { kind, x, y, vx, fromPlayer, timer }: Projectile): void {
  const [left, top] = [Math.round(x), Math.round(y)];
  const side = Math.sign(vx);
  if (kind === 'harpoon') {
    const owner = (fromPlayer ? game.player : game.opponent).x + 28;
    for (let link = Math.min(owner, left); link < Math.max(owner, left); link += 5)
      fill(context, '#a8a8b0', link, top + 2, 3, 2);
    for (let step = 0; step < 7; step++)
      fill(
        context,
        step < 3 ? white : '#c8c8d8',
        left + side * step,
        top + 3 - (3 - Math.abs(3 - step)),
        2,
        (3 - Math.abs(3 - step)) * 2 + 1,
      );
  } else if (kind === 'ice') {
    disc(context, '#1848a8', left, top, 9);
    disc(context, '#3cbcfc', left, top, 7);
    disc(context, '#d8fcff', left + side * 2, top - 2, 3);
    for (let shard = 0; shard < 4; shard++)
      fill(context, '#80e8ff', left - side * (10 + shard * 4), top - 4 + ((timer + shard * 5) % 9), 3, 2);
  } else if (kind === 'net') {
    for (let line = -9; line <= 9; line += 4) {
      fill(context, '#f0e8c0', left + line, top - 10 + Math.abs(line) / 2, 1, 20 - Math.abs(line));
      fill(context, '#b8a870', left - 10 + Math.abs(line) / 2, top + line, 20 - Math.abs(line), 1);
    }
  } else {
    for (let wave = 0; wave < 4; wave++) {
      const height = [16, 11, 7, 4][wave]! + (timer % 6 < 3 ? 2 : 0);
      fill(
        context,
        ['#fff8c0', '#fcc040', '#e86018', '#983008'][wave]!,
        left - side * wave * 6,
        200 - height,
        5,
        height,
      );
    }
  }
}

function paintBars(context: Brush, game: BladeClash): void {
  const bar = (x: number, health: number, name: string, isRight: boolean, rounds: number) => {
    const length = Math.ceil(health);
    const lost = isRight ? 0 : 100 - length;
    fill(context, '#100408', x - 2, 14, 104, 12);
    fill(context, '#d8d8e0', x - 1, 15, 102, 10);
    fill(context, '#580810', x, 16, 100, 8);
    const colours =
      health > 50
        ? ['#c8f8a0', '#50c830', '#208818']
        : health > 20
          ? ['#fcf0a0', '#f0b820', '#a87008']
          : ['#fcb0a0', '#f03818', '#a01008'];
    fill(context, colours[1]!, x + lost, 16, length, 8);
    fill(context, colours[0]!, x + lost, 17, length, 2);
    fill(context, colours[2]!, x + lost, 22, length, 2);
    write(context, name, isRight ? x + 100 : x, 29, gold, { edge: '#100408', ...(isRight && { align: 'right' }) });
    for (let won = 0; won < rounds; won++)
      disc(context, '#fce070', isRight ? x + 6 + won * 9 : x + 94 - won * 9, 32, 3);
  };
  bar(10, game.player.health, game.playerDef.name, false, game.rounds[0]!);
  bar(146, game.opponent.health, game.opponentDef.name, true, game.rounds[1]!);
  write(context, digits(game.clock, 2), 128, 16, white, edge);
  write(context, digits(game.score, 7), 10, 4, white, { edge: '#100408' });
  const wins = game.players === 2 ? game.duels.join('-') : game.player.wins;
  write(context, `WINS ${wins}`, 246, 4, white, { edge: '#100408', align: 'right' });
}

function paintWords(context: Brush, game: BladeClash): void {
  if (game.mode === 'pause') {
    big(context, 'PAUSE', 92, gold);
    return;
  }
  const { phase, phaseTimer: time } = game;
  if (phase === 'ready') {
    if (time < 70) big(context, `ROUND ${game.round}`, 82, gold);
    else big(context, 'FIGHT!', 82, blood);
  } else if (phase === 'finish' && time & 16) big(context, 'FINISH!', 74, blood);
  else if (phase === 'end' && game.finished) big(context, 'BLADE OUT', 74, blood);
  else if (phase === 'down' || phase === 'end') {
    const [first, second] = [game.player.health, game.opponent.health];
    const winner = first > second ? game.playerDef : game.opponentDef;
    write(context, first === second ? 'DRAW' : `${winner.name} WINS`, 128, 66, gold, edge);
    if (Math.max(game.player.health, game.opponent.health) === 100) write(context, 'UNTOUCHED', 128, 80, white, edge);
  }
  if (game.comboCount > 1) write(context, `${game.comboCount} HITS`, 12, 48, gold, { edge: '#100408' });
}

const bigWords = new Map<string, OffscreenCanvas>();
function big(context: Brush, text: string, y: number, ink: Ink): void {
  const key = `${text}${ink}`;
  let picture = bigWords.get(key);
  if (!picture) {
    picture = paintOnce(text.length * 24 + 4, 28, (brush) => {
      eachDot(text, (dx, dy) => fill(brush, '#100408', dx * 3, dy * 3, 6, 6));
      eachDot(text, (dx, dy) => {
        fill(brush, ink[Math.floor((dy * ink.length) / 7)] ?? ink[0]!, dx * 3 + 1, dy * 3 + 1, 3, 3);
      });
    });
    bigWords.set(key, picture);
  }
  context.drawImage(picture, Math.round(128 - picture.width / 2), y);
}

/** The referee looks in from the corner with his ear trumpet. */
function paintReferee(context: Brush, timer: number): void {
  const out = Math.min(34, timer * 4, (70 - timer) * 4);
  const [x, y] = [256 - out, 166];
  disc(context, '#181820', x + 18, y + 18, 19);
  disc(context, '#f0b080', x + 18, y + 18, 17);
  disc(context, white, x + 24, y + 6, 11, 0.6);
  fill(context, '#181820', x + 9, y + 14, 4, 4);
  fill(context, '#181820', x + 19, y + 13, 5, 5);
  fill(context, white, x + 20, y + 14, 2, 2);
  fill(context, white, x + 8, y + 24, 16, 5);
  disc(context, '#702018', x + 14, y + 31, 3);
  for (let row = 0; row < 10; row++)
    fill(context, row < 2 ? '#fce890' : '#d09828', x - 12 + row, y + 20 - row / 2, 2, 2 + row * 1.4);
  write(context, inLanguage(['А?', 'EH?']), x - 8, y - 8, gold, { edge: '#100408' });
}

// ── Other screens ──

function paintTitle(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(4), 0, 0);
  context.globalAlpha = 0.55;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  const stand = posing(14, 122, 'kick');
  drawFighter(context, stand, fighters[1]!, false);
  drawFighter(context, { ...stand, x: 186, pose: 'uppercut' }, fighters[4]!, true);
  context.drawImage(logo(), 24, 22);
  ['1 PLAYER', '2 PLAYERS'].forEach((text, row) => {
    const isChosen = game.players === row + 1;
    write(context, text, 98, 150 + row * 13, isChosen ? gold : '#a8a0b0', { edge: '#100408' });
    if (isChosen && game.frame & 16) write(context, '>', 86, 150 + row * 13, white, { edge: '#100408' });
  });
  write(context, '© 1993 HAMMERFALL ARCADE', 128, 208, gold, edge);
}

let logoPicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  logoPicture ??= paintOnce(212, 104, (brush) => {
    const steel = ['#fcfcfc', '#d0d8e8', '#98a8c0', '#586880', '#a8b8d0', '#e8f0fc', '#788898'];
    for (const [word, y] of [
      ['BLADE', 0],
      ['CLASH', 52],
    ] as const) {
      const slant = (dy: number) => 10 - dy * 1.5;
      eachDot(word, (dx, dy) => fill(brush, '#300408', dx * 5 + slant(dy), y + dy * 6, 9, 10));
      eachDot(word, (dx, dy) => fill(brush, '#c81010', dx * 5 + 1 + slant(dy), y + dy * 6 + 1, 7, 8));
      eachDot(word, (dx, dy) => fill(brush, steel[dy] ?? white, dx * 5 + 2 + slant(dy), y + dy * 6 + 2, 5, 6));
    }
    for (let x = 0; x < 204; x++)
      fill(brush, x % 3 ? white : '#f8e8a0', x + 2, 50 - Math.round(x / 60), 1, x > 30 && x < 180 ? 2 : 1);
  });
  return logoPicture;
}

function paintSelect(context: Brush, game: BladeClash): void {
  const index = game.chooser === 0 ? game.fighterIndex : game.rivalIndex;
  context.drawImage(arenaOf(index), 0, 0);
  context.globalAlpha = 0.4;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  const who = game.players === 2 ? `PLAYER ${game.chooser + 1}: ` : '';
  write(context, `${who}CHOOSE YOUR BLADE`, 128, 14, gold, edge);
  fighters.forEach((def, place) => {
    const x = 10 + place * 48;
    const isChosen = place === index;
    fill(context, isChosen ? (game.frame & 8 ? white : '#f8b030') : '#484050', x, 32, 44, 44);
    fill(context, '#181020', x + 2, 34, 40, 40);
    portrait(context, def, x + 2, 34);
  });
  const def = fighters[index]!;
  const stand = posing(96, 112, 'idle');
  drawFighter(context, seen(stand, game.frame), def, false);
  write(context, def.name, 128, 90, gold, edge);
  write(context, '<', 74, 150, white);
  write(context, '>', 174, 150, white);
}

const portraits = new Map<string, OffscreenCanvas>();
function portrait(context: Brush, def: FighterDef, x: number, y: number): void {
  let picture = portraits.get(def.name);
  if (!picture) {
    const [headX, headY] = headPlaces.idle!;
    const near = posing(20 - headX * cell, 24 - headY * cell, 'idle');
    picture = paintOnce(40, 40, (brush) => drawFighter(brush, near, def, false));
    portraits.set(def.name, picture);
  }
  context.drawImage(picture, x, y);
}

function paintVersus(context: Brush, game: BladeClash): void {
  fill(context, '#100408', 0, 0, 256, 224);
  const slide = Math.max(0, 120 - game.phaseTimer * 6);
  for (let y = 40; y < 184; y++) {
    const cut = 128 + (112 - y) / 3;
    fill(context, '#601018', -slide, y, cut - 2, 1);
    fill(context, '#102858', cut + 2 + slide, y, 256 - cut, 1);
  }
  const stand = posing(0, 76, 'block');
  drawFighter(context, { ...stand, x: 34 - slide }, game.playerDef, false);
  drawFighter(context, { ...stand, x: 166 + slide }, game.opponentDef, true);
  write(context, game.playerDef.name, 62, 166, gold, edge);
  write(context, game.opponentDef.name, 194, 166, gold, edge);
  if (slide === 0) big(context, 'VS', 98, blood);
  const match = `MATCH ${(game.player.wins % fighters.length) + 1} / ${fighters.length}`;
  write(context, game.players === 2 ? game.duels.join(' : ') : match, 128, 20, white, edge);
}

function paintLost(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(game.opponentIndex), 0, 0);
  context.globalAlpha = 0.6;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  drawFighter(context, { ...game.player, x: 100, y: 130, pose: 'fall', freeze: 0 }, game.playerDef, false);
  big(context, 'ONCE MORE?', 60, blood);
  if (game.frame & 32) write(context, 'PRESS START', 128, 104, white, edge);
}

function paintEnding(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(game.fighterIndex), 0, 0);
  context.globalAlpha = 0.45;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  drawFighter(context, { ...game.player, x: 100, y: 122, pose: 'win', health: 100, freeze: 0 }, game.playerDef, false);
  const text = inLanguage(game.playerDef.ending);
  if (rollStaff(context, game.id, game.phaseTimer)) return;
  writeLines(context, text.slice(0, Math.floor(game.phaseTimer / 3)), 128, 22, white, edge, 13);
  write(context, `SCORE ${digits(game.score, 7)}`, 128, 210, gold, edge);
}

export function paintLabel(context: Brush): void {
  context.drawImage(arenaOf(4), 60, 70, 130, 88, 0, 0, 40, 27);
  portrait(context, fighters[1]!, -8, -4);
  portrait(context, fighters[4]!, 12, -6);
}
