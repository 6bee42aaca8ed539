/*
 * Paints the game's small pictures in code and keeps each one for reuse. A key of the form kind/id
 * goes to `image`, which picks a painter by the kind; the painter reads the rule tables and icon
 * tables and returns a fresh canvas, or null for an unknown id. Canvas or null, the answer stays
 * in `pictures`, so a key is painted once at most. The drawing functions scale that canvas to the
 * wanted size. Where there is no picture, `drawSpell` and `drawMoon` paint a plain substitute,
 * while `drawImageOf` and `drawArtifact` return false and leave the choice to the caller.
 */
import { paintModel, tone } from '#kits/games/canvas-models.ts';
import { createSurface } from '#lib/canvas.ts';
import { channelsOf } from '#lib/colour.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { CLASSES, FACTIONS } from '../tables/factions.ts';
import { HEROES } from '../tables/heroes.ts';
import { MOONS } from '../tables/moons.ts';
import type { Moon } from '../tables/records.ts';
import { PERKS, SKILLS, TALENTS } from '../tables/skills.ts';
import { SCHOOLS, SPELLS } from '../tables/spells.ts';
import { cloak, hats, type Parts, person } from './figures/kit.ts';
import { glyphs } from './glyphs.ts';
import { artIcons, type Icon, skillIcons, spellIcons } from './icon-table.ts';
import type { Surface } from './surface.ts';

type Pen = CanvasRenderingContext2D;

/** Picture files by key. There are none: everything is painted. */
export const FILES: Readonly<Record<string, string>> = {};
/** No file, no picture. */
export const load = (_source: string): HTMLImageElement | null => null;

/**
 * Edge of an icon or moon in pixels. The coordinates in `icon` and `paintMoon` are written out for
 * 40, so changing this alone would not rescale them.
 */
const side = 40;

/** Draws a shape into a square, lit from above. */
function shape(
  pen: Pen,
  name: keyof typeof glyphs,
  colour: string,
  [x, y, size]: readonly [number, number, number],
): void {
  const path = new Path2D(glyphs[name]);
  pen.save();
  pen.translate(x, y);
  // Glyph paths lie on a 32-unit grid, so a size of 28 scales by 0.875. Line width and gradient
  // are set in the same units and shrink with the glyph.
  pen.scale(size / 32, size / 32);
  pen.lineJoin = 'round';
  pen.strokeStyle = 'rgba(16,8,12,0.9)';
  pen.lineWidth = 3.4;
  // The outline goes first: the fill then covers its inner half, leaving about 1.7 units of dark
  // edge outside the shape.
  pen.stroke(path);
  const fill = pen.createLinearGradient(0, 0, 6, 32);
  fill.addColorStop(0, tone(colour, 1.25, 30));
  fill.addColorStop(0.5, colour);
  fill.addColorStop(1, tone(colour, 0.62));
  pen.fillStyle = fill;
  pen.fill(path, 'evenodd');
  pen.restore();
}

/** A small picture in a frame of the ground's colour. */
function icon([glyph, colour, over, overColour]: Icon, ground: string, isRound = false): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(side, side);
  const fill = pen.createRadialGradient(14, 10, 3, 20, 20, 27);
  fill.addColorStop(0, tone(ground, 1.1, 16));
  fill.addColorStop(1, tone(ground, 0.42));
  pen.fillStyle = fill;
  pen.beginPath();
  if (isRound) pen.arc(20, 20, 19, 0, 2 * Math.PI);
  else pen.rect(1, 1, 38, 38);
  pen.fill();
  pen.strokeStyle = '#0c0806';
  pen.lineWidth = 2;
  pen.stroke();
  pen.strokeStyle = 'rgba(255,240,200,0.28)';
  pen.lineWidth = 1;
  if (!isRound) pen.strokeRect(2.5, 2.5, 35, 35);
  // A lone glyph gets 30 pixels; with a second mark it shrinks to 28 and moves up and left, and
  // the mark is laid over its lower right, from 20,19 to 37,36.
  shape(pen, glyph, colour, over ? [4, 4, 28] : [5, 5, 30]);
  if (over) shape(pen, over, overColour ?? '#ffffff', [20, 19, 17]);
  return canvas;
}

// ── Faces ──

const skins = ['#f0c8a0', '#e2b48c', '#d8a078', '#c08860', '#e8c0a8'];
const hairs = ['#3a2418', '#1c1410', '#a05828', '#d8a850', '#8a8480', '#e8e4dc', '#6a3020'];

/** A cloth's colour, lighter or darker; figures want it in six digits. */
const dyed = (colour: string, share: number, add = 0): string =>
  `#${channelsOf(colour)
    .map((one) =>
      Math.max(0, Math.min(255, Math.round(one * share + add)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

/** Sixty people, each with the hat of his trade. */
function portrait(id: string): HTMLCanvasElement {
  const hero = HEROES[id]!;
  const { faction } = CLASSES[hero.cls]!;
  // A hash of the id, so a hero gets the same face every time. `>>> 0` keeps it an unsigned 32-bit
  // number, which the shifts and remainders below rely on. The id `ab` would give 7 → 314 → 9832.
  const seed = [...id].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) >>> 0, 7);
  // Different shifts let one seed make several choices. With seed 9832, shift 2 gives 2458, and
  // 2458 % 5 = 3 takes the fourth skin; shift 5 gives 307, and 307 % 7 = 6 takes the last hair.
  // Changing a shift or a list's length changes existing faces.
  const pick = <T>(list: readonly T[], shift: number): T => list[(seed >>> shift) % list.length]!;
  const colour = FACTIONS[faction].color;
  const isDead = faction === 'barrows' && seed % 3 === 0;
  const skin = isDead ? '#c8ccb0' : pick(skins, 2);
  const hair = pick(hairs, 5);
  const who = person({
    skin,
    coat: dyed(colour, 0.75 + ((seed >>> 9) % 4) * 0.12),
    hair,
    beard: !hero.isWoman && seed % 5 < 3 ? hair : undefined,
    eyes: faction === 'barrows' ? '#2c5c90' : pick(['#2a1a10', '#2c4c6c', '#3c5c2c'], 12),
    w: hero.isWoman ? 0.92 : 1.08,
  });
  const trim = pick(['#f0d070', '#f0ecf4', '#b83048', '#50a0a8'], 14);
  const [a, b, z] = who.head;
  // Three balls down each side of the head, each 7 lower and 0.7 smaller than the one before: 5.4,
  // 4.7, 4.0.
  const locks: Parts = hero.isWoman
    ? [-1, 1].flatMap((at) =>
        [0, 1, 2].map(
          (step) => ['ball', [a - 3, b + at * (who.r + 1), z - 3 - step * 7], 5.4 - step * 0.7, hair, 'head'] as const,
        ),
      )
    : [];
  // Functions, so that only the hat of the hero's own class is built. Every class a hero can have
  // needs an entry here, since the lookup below calls the result unchecked.
  const wears: Readonly<Record<string, () => Parts>> = {
    captain: () => hats.beret(who, dyed(colour, 0.9), trim),
    stargazer: () => hats.pointed(who, '#4c5a98', '#f0d070'),
    voivode: () => hats.pointed(who, '#8a94a0', trim),
    seer: () => hats.hood(who, dyed(colour, 0.6)),
    warden: () => hats.cap(who, '#4c7a38', '#2c4a20'),
    herbalist: () => hats.wreath(who, '#58a040', trim),
    foreman: () => hats.cap(who, '#3c3e48', '#22242c'),
    smelter: () => [
      ...hats.kettle(who, '#6a6e78'),
      ['ball', [a + 11, b - 5, z + 3], 3.4, '#90d8f0', 'head'],
      ['ball', [a + 11, b + 5, z + 3], 3.4, '#90d8f0', 'head'],
    ],
    pilot: () => hats.wide(who, '#28405c', trim),
    chanter: () => hats.crown(who, '#f0a890', '#f4ecec'),
    marshal: () => [...hats.wig(who, '#f0ecf4'), ...hats.plume(who, trim, '#ffffff')],
    chancellor: () => hats.wig(who, seed % 2 ? '#f0ecf4' : '#c8c0b8'),
  };
  const { canvas, context: pen } = createSurface(64, 64, { willReadFrequently: true });
  const ground = pen.createLinearGradient(0, 0, 0, 64);
  ground.addColorStop(0, dyed(colour, 0.62, 10));
  ground.addColorStop(1, dyed(colour, 0.24));
  pen.fillStyle = ground;
  pen.fillRect(0, 0, 64, 64);
  // The figure is painted on a transparent layer of its own and then laid over the ground, so the
  // model painter never works on the background's pixels.
  const layer = createSurface(64, 64, { willReadFrequently: true });
  const parts = [...who.parts, ...locks, ...wears[hero.cls]!(), ...cloak(dyed(colour, 0.5))];
  paintModel(
    layer.context,
    { parts },
    { x: 30, y: 152, face: Math.PI / 4 + (seed % 2 ? 0.8 : 1.05), slant: 0.12, scale: 1.34 },
  );
  pen.drawImage(layer.canvas, 0, 0);
  return canvas;
}

// ── Lookups ──

const ranks: Readonly<Record<string, string>> = {
  plain: '#5a5a64',
  rare: '#3c5a8c',
  relic: '#8a6a24',
  crown: '#7a3c8c',
};

/**
 * Each painter checks its id and returns null when it is unknown, but linked entries are taken for
 * granted: a spell icon needs its spell and school, a perk its skill's icon, a scroll its spell's
 * icon.
 */
const painters: Readonly<Record<string, (id: string) => HTMLCanvasElement | null>> = {
  spell: (id) => (spellIcons[id] ? icon(spellIcons[id], SCHOOLS[SPELLS[id]!.school].color) : null),
  skill: (id) => (skillIcons[id] ? icon(skillIcons[id], '#5c5088') : null),
  perk: (id) => {
    const perk = PERKS[id];
    return perk ? icon(ofPerk(id, perk.skill), '#3c6a5c', true) : null;
  },
  talent: (id) => {
    // The id carries both facts: the part before the first hyphen is the faction, and the last
    // digit, 1 to 6, picks the glyph. An id ending in 3 gets the horn, at index 2.
    const faction = id.split('-')[0] as keyof typeof FACTIONS;
    return TALENTS[id] ? icon(talentGlyphs[Number(id.slice(-1)) - 1]!, FACTIONS[faction].color, true) : null;
  },
  art: (id) => {
    const art = ARTIFACTS[id];
    if (!art) return null;
    // A scroll shows its spell: the first two items of the spell's icon, glyph and colour, become
    // the small mark over the scroll.
    if (art.scroll)
      return icon(['scroll', '#f4e8c8', ...spellIcons[art.scroll]!.slice(0, 2)] as unknown as Icon, '#5a5a64');
    return artIcons[id] ? icon(artIcons[id], ranks[art.rank]!) : null;
  },
  moon: (id) => {
    // Found by `icon`, not by `id`, because `drawMoon` builds its key from the icon.
    const moon = MOONS.find((one) => one.icon === id);
    return moon ? paintMoon(moon) : null;
  },
  hero: (id) => (HEROES[id] ? portrait(id) : null),
};
const talentGlyphs: readonly Icon[] = [
  ['star', '#fff0a0'],
  ['flag', '#ffffff'],
  ['horn', '#f0c850'],
  ['shield', '#c8d0dc'],
  ['clover', '#90d060'],
  ['fist', '#f0c8a0'],
];
/** A perk looks like its skill, with a mark of its own. */
const marks = ['star', 'up', 'heart'] as const;
/**
 * The mark follows the perk's place in its skill's list: places 0, 1 and 2 give star, up and
 * heart, and place 3 starts again with star. Reordering the list therefore changes the pictures.
 */
const ofPerk = (id: string, skill: string): Icon => {
  const [glyph, colour] = skillIcons[skill]!;
  return [glyph, colour, marks[SKILLS[skill]!.perks.indexOf(id) % 3]!, '#fff0a0'];
};

function paintMoon({ color, id }: Moon): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(side, side);
  const fill = pen.createRadialGradient(14, 13, 2, 20, 20, 18);
  fill.addColorStop(0, tone(color, 1.2, 30));
  fill.addColorStop(0.6, color);
  fill.addColorStop(1, tone(color, 0.5));
  pen.fillStyle = fill;
  pen.beginPath();
  pen.arc(20, 20, 17.5, 0, 2 * Math.PI);
  pen.fill();
  pen.strokeStyle = '#120e14';
  pen.lineWidth = 2;
  pen.stroke();
  pen.fillStyle = 'rgba(0,0,0,0.14)';
  for (const [x, y, r] of [
    [13, 16, 4],
    [25, 13, 3],
    [23, 26, 5],
    [14, 27, 2.5],
  ] as const) {
    pen.beginPath();
    pen.arc(x, y, r, 0, 2 * Math.PI);
    pen.fill();
  }
  if (id === 'convergence') shape(pen, 'spark', '#ffffff', [10, 10, 20]);
  return canvas;
}

/**
 * A missing entry means the key was never asked for; null means it was and has no picture. The
 * canvases are shared by all callers, so drawing into one would alter it everywhere.
 */
const pictures = new Map<string, { img: HTMLCanvasElement } | null>();
/** The picture for a key such as `spell/fireball`; nothing when there is none. */
export function image(key: string): { img: HTMLCanvasElement } | null {
  let found = pictures.get(key);
  if (found === undefined) {
    const [kind = '', id = ''] = key.split('/');
    const img = painters[kind]?.(id) ?? null;
    pictures.set(key, (found = img && { img }));
  }
  return found;
}

/** Scaled pictures are copied smoothly; the game's own size is copied as it is. */
function place(pen: Pen, img: HTMLCanvasElement, x: number, y: number, w: number, h = w): void {
  pen.imageSmoothingEnabled = true;
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(img, x, y, w, h);
  // Smoothing is left off whatever it was before, so a caller that wants it must set it again.
  pen.imageSmoothingEnabled = false;
}

/**
 * Returns whether a picture was drawn, so the caller can paint something else on false. Without
 * `h` the picture is square.
 */
export function drawImageOf(pen: Pen, key: string, x: number, y: number, w: number, h = w): boolean {
  const found = image(key);
  if (found) place(pen, found.img, x, y, w, h);
  return found !== null;
}

export function drawSpell(surface: Surface, id: string, x: number, y: number, size: number, off = false): void {
  const { ctx } = surface;
  const found = image(`spell/${id}`);
  if (found) {
    ctx.globalAlpha = off ? 0.4 : 1;
    place(ctx, found.img, x, y, size);
    // Alpha goes back to 1, not to the caller's earlier value, so a fade set outside does not
    // survive this call.
    ctx.globalAlpha = 1;
    return;
  }
  const spell = SPELLS[id];
  // Without a picture the tile takes its school's colour, or grey when switched off or unknown,
  // and shows the first two letters of the name, or a question mark for an unknown id.
  ctx.fillStyle = off || !spell ? '#3a3a40' : SCHOOLS[spell.school].color;
  ctx.fillRect(x, y, size, size);
  ctx.strokeStyle = '#0c0a08';
  ctx.lineWidth = 1;
  ctx.strokeRect(x + 0.5, y + 0.5, size - 1, size - 1);
  ctx.fillStyle = off ? 'rgba(160,160,170,0.25)' : 'rgba(255,255,255,0.25)';
  ctx.beginPath();
  ctx.arc(x + size / 2, y + size / 2, size * 0.32, 0, 2 * Math.PI);
  ctx.fill();
  surface.text((spell?.name ?? '?').slice(0, 2), x + size / 2, y + size / 2, {
    align: 'center',
    size: 10,
    bold: true,
    color: off ? '#8a8a8a' : '#ffffff',
  });
}

export function drawMoon(
  pen: Pen,
  moon: Pick<Moon, 'id' | 'icon' | 'color'>,
  x: number,
  y: number,
  size: number,
): void {
  if (drawImageOf(pen, `moon/${moon.icon}`, x, y, size)) return;
  pen.fillStyle = moon.color;
  pen.beginPath();
  pen.arc(x + size / 2, y + size / 2, size / 2 - 1, 0, 2 * Math.PI);
  pen.fill();
  pen.strokeStyle = '#120e14';
  pen.stroke();
  // The white dot does the work of the spark that the painted convergence moon carries.
  if (moon.id !== 'convergence') return;
  pen.fillStyle = '#ffffff';
  pen.beginPath();
  pen.arc(x + size / 2, y + size / 2, size / 6, 0, 2 * Math.PI);
  pen.fill();
}

export const drawArtifact = (pen: Pen, id: string, x: number, y: number, size: number): boolean =>
  drawImageOf(pen, `art/${id}`, x, y, size);

/** Stands in for a picture that somebody has forgotten. */
export function drawBox(
  surface: Surface,
  { name }: { name: string },
  x: number,
  y: number,
  w: number,
  h: number,
): void {
  const { ctx } = surface;
  ctx.fillStyle = '#1c2434';
  ctx.fillRect(x, y, w, h);
  ctx.strokeStyle = '#8a7444';
  ctx.lineWidth = 1;
  ctx.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
  ctx.globalAlpha = 0.35;
  ctx.beginPath();
  ctx.moveTo(x, y);
  ctx.lineTo(x + w, y + h);
  ctx.moveTo(x + w, y);
  ctx.lineTo(x, y + h);
  ctx.stroke();
  // Only the crossed lines are faint; full strength returns before the name is written over them.
  ctx.globalAlpha = 1;
  surface.text(name, x + w / 2, y + h / 2, { align: 'center', size: 10, color: '#f0e2b8' });
}
