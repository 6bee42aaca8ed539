import type { Words } from '#kits/games/words.ts';
import type { Action } from '../controls.ts';
import type { Weapon } from '../rules/core.ts';
import type { World } from '../rules/world.ts';

type Pen = CanvasRenderingContext2D;
const amber = '#ffab4a';
const font = '"Arial Narrow", "Liberation Sans Narrow", Arial, sans-serif';
const weapons: Readonly<Record<Weapon, readonly [string, string]>> = {
  mug: ['КРУЖКА', 'MUG'],
  crowbar: ['МОНТИРОВКА', 'CROWBAR'],
  pistol: ['9 mm', '9 mm'],
};

export interface HudOptions {
  words: Words;
  /** What stands on the key that does this now: anybody may change it. */
  keyOf: (action: Action) => string;
  /** Shown for a while when something new is to be done. */
  goalAge: number;
  hasLock: boolean;
}

/** The keys that lines name: `{lamp}` stands in them for the key of the torch. */
const named = ['use', 'fire', 'reload', 'lamp', 'crowbar', 'pistol'] as const satisfies readonly Action[];
const withKeys = (line: string, keyOf: HudOptions['keyOf']) =>
  named.reduce((all, action) => all.replace(`{${action}}`, () => keyOf(action)), line);

/** What a canvas shows now: most frames change nothing, and letters are dear. */
const shown = new WeakMap<HTMLCanvasElement, string>();

const stateOf = (canvas: HTMLCanvasElement, world: World, { words, keyOf, goalAge, hasLock }: HudOptions) => {
  const { player, target, said, objective, isDead, time } = world;
  const { hp, clip, reserve, weapon, rest, reloading, hurt, hurtFrom, x, z } = player;
  const blink = goalAge < 6 ? Math.floor(goalAge * 2) : -1;
  const pain = isDead || hurt < 0.7 ? [hurt, hurtFrom] : 0;
  const hand = [weapon, clip, reserve, weapon === 'pistol' ? rest : 0, reloading > 0];
  const place = [
    Math.floor(time),
    world.flags.size,
    world.level.cellAt(x, z),
    canvas.width,
    canvas.height,
    words.language,
    ...named.map(keyOf),
  ];
  return JSON.stringify([Math.ceil(hp), hand, target?.prompt, said?.text, objective, blink, pain, place, hasLock]);
};

export function clearHud(canvas: HTMLCanvasElement): void {
  if (!shown.has(canvas)) return;
  shown.delete(canvas);
  const pen = canvas.getContext('2d')!;
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.clearRect(0, 0, canvas.width, canvas.height);
}

/** Letters, numbers and marks over the picture, 480 units high. */
export function drawHud(canvas: HTMLCanvasElement, world: World, options: HudOptions): void {
  const state = stateOf(canvas, world, options);
  if (shown.get(canvas) === state) return;
  clearHud(canvas);
  shown.set(canvas, state);
  const pen = canvas.getContext('2d')!;
  const scale = canvas.height / 480;
  pen.setTransform(scale, 0, 0, scale, 0, 0);
  const width = canvas.width / scale;
  drawHurt(pen, world, width);
  if (world.isDead) return;
  drawCross(pen, world, width / 2);
  drawStock(pen, world, width, options);
  drawGoal(pen, world, width, options);
  drawWords(pen, world, width, options);
}

function text(
  pen: Pen,
  line: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  align: CanvasTextAlign = 'left',
): void {
  pen.font = `bold ${size}px ${font}`;
  pen.textAlign = align;
  pen.textBaseline = 'alphabetic';
  pen.lineWidth = size / 7;
  pen.lineJoin = 'round';
  pen.strokeStyle = 'rgb(12 8 4 / 85%)';
  pen.strokeText(line, x, y);
  pen.fillStyle = colour;
  pen.fillText(line, x, y);
}

/** What the switch in Sector C needs. */
const parts = [
  ['fuseA', ['кабельная', 'cable room']],
  ['fuseB', ['мойка', 'wash-up']],
  ['handle', ['гардероб', 'cloakroom']],
] as const;

/** Red at the side from which it came. */
function drawHurt(pen: Pen, { player, isDead }: World, width: number): void {
  const left = isDead ? 1 : Math.max(0, 1 - player.hurt / 0.7);
  if (left === 0) return;
  const [x, y] = [width / 2 + Math.sin(player.hurtFrom) * width * 0.55, 240 - Math.cos(player.hurtFrom) * 260];
  const shade = pen.createRadialGradient(x, y, 10, x, y, isDead ? 900 : 330);
  shade.addColorStop(0, `rgb(190 20 8 / ${0.75 * left})`);
  shade.addColorStop(1, isDead ? 'rgb(60 4 0 / 55%)' : 'rgb(190 20 8 / 0)');
  pen.fillStyle = shade;
  pen.fillRect(0, 0, width, 480);
}

function drawCross(pen: Pen, { player, target }: World, x: number): void {
  pen.fillStyle = target ? amber : 'rgb(255 255 255 / 75%)';
  if (player.weapon !== 'pistol') {
    pen.fillRect(x - 1.5, 238.5, 3, 3);
    return;
  }
  const gap = 5 + player.rest * 30;
  for (const [dx, dy] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const)
    pen.fillRect(x + dx * gap - (dx ? 3 : 0.75), 240 + dy * gap - (dy ? 3 : 0.75), dx ? 6 : 1.5, dy ? 6 : 1.5);
}

function drawStock(pen: Pen, { player }: World, width: number, { words }: HudOptions): void {
  const hp = Math.ceil(player.hp);
  const colour = hp > 30 ? amber : '#ff4a30';
  pen.fillStyle = colour;
  pen.fillRect(20, 443, 16, 5);
  pen.fillRect(25.5, 437.5, 5, 16);
  text(pen, `${hp}`, 44, 458, 34, colour);
  pen.fillStyle = 'rgb(12 8 4 / 60%)';
  pen.fillRect(20, 464, 110, 4);
  pen.fillStyle = colour;
  pen.fillRect(20, 464, 1.1 * hp, 4);
  const isGun = player.weapon === 'pistol';
  const name = words.say(weapons[player.weapon]);
  text(pen, name, width - 20, isGun ? 430 : 458, isGun ? 14 : 18, amber, 'right');
  if (!isGun) return;
  text(pen, `${player.reserve}`, width - 20, 458, 18, amber, 'right');
  text(
    pen,
    player.reloading > 0 ? '…' : `${player.clip}`,
    width - 56,
    458,
    34,
    player.clip > 4 ? amber : '#ff4a30',
    'right',
  );
}

function drawGoal(
  pen: Pen,
  { objective, level, flags, time, player }: World,
  width: number,
  { words, keyOf, goalAge }: HudOptions,
): void {
  pen.globalAlpha = goalAge < 6 ? 1 : 0.6;
  text(
    pen,
    withKeys(words.say(objective), keyOf),
    20,
    30,
    goalAge < 6 ? 17 : 14,
    goalAge < 6 && goalAge % 1 < 0.5 ? '#fff' : amber,
  );
  if (flags.has('pistol') && level.number === 1 && !flags.has('fuses')) {
    const list = parts.map(([flag, name]) => `${flags.has(flag) ? '■' : '□'} ${words.say(name)}`);
    text(pen, list.join('   '), 20, 49, 13, '#e8dcc4');
  }
  if (level.number === 0 && !flags.has('accident')) {
    const seconds = Math.floor(3 * 3600 + 56 * 60 + time);
    const clock = [3600, 60, 1].map((unit) => `${Math.floor(seconds / unit) % 60}`.padStart(2, '0')).join(':');
    text(pen, clock, width - 20, 30, 17, amber, 'right');
  }
  pen.globalAlpha = 0.7;
  text(pen, words.say(level.roomAt(player.x, player.z)?.name ?? ''), width - 20, 48, 12, '#e8dcc4', 'right');
  pen.globalAlpha = 1;
}

function drawWords(pen: Pen, { said, target }: World, width: number, { words, keyOf, hasLock }: HudOptions): void {
  const keyed = (line: string) => line.replace(/(^|\s)E(?= — )/, `$1${keyOf('use')}`);
  if (target?.prompt) text(pen, keyed(words.say(target.prompt)), width / 2, 300, 16, '#fff', 'center');
  if (!hasLock)
    text(
      pen,
      words.say(['Щёлкните, чтобы смотреть мышью. W A S D: идти', 'Click to look with the mouse. W A S D: walk']),
      width / 2,
      60,
      13,
      'rgb(255 255 255 / 80%)',
      'center',
    );
  if (!said) return;
  const lines = wrap(pen, withKeys(words.say(said.text), keyOf), Math.min(width - 80, 560), 18);
  for (const [index, line] of lines.entries())
    text(pen, line, width / 2, 400 - (lines.length - 1 - index) * 22, 18, '#fff3dc', 'center');
}

function wrap(pen: Pen, line: string, width: number, size: number): string[] {
  pen.font = `bold ${size}px ${font}`;
  const lines = [''];
  for (const word of line.split(' ')) {
    const longer = `${lines.at(-1)} ${word}`.trim();
    if (pen.measureText(longer).width <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}
