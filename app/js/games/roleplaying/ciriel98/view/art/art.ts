/*
 * Puts backgrounds, memory pictures and busts on a canvas and builds the file names they are
 * looked up by. A name found in FILES goes through painted with a view, and a name that is absent
 * falls back to a rough Raster picture with text over it. drawBg and drawStill store their view in
 * shown, so prepare and isReady work for the view drawn last. Busts are put together from cached
 * halves, with head-tails painted straight onto the target between or around them.
 */
import type { Bust } from '../../rules/state.ts';
import { CAST, FACE_NAMES, VESSIL } from '../../tables/cast.ts';
import { MEMORIES } from '../../tables/memories.ts';
import { centred, draw, measure, wrap } from '../font.ts';
import type { Pen } from '../kit.ts';
import { BACKGROUNDS } from './backgrounds.ts';
import { fill, isPainted, type Painting, painted, plain, viewOf } from './boards.ts';
import { BUST, FRAMES, HEAD, inScale, paintBody, paintHead, SLOT_X } from './bust.ts';
import { LIFE } from './life.ts';
import { board, chance } from './paint.ts';
import { PEOPLE, type Person } from './people.ts';
import { BAYER, Raster } from './raster.ts';
import type { Time } from './scenery.ts';
import { paper, STILLS } from './stills.ts';
import { stranger } from './strangers.ts';
import { layerOf, paintTails, type TailColours, Tails } from './tails.ts';

export const TIMES: Readonly<Record<string, string>> = { day: 'день', evening: 'вечер', night: 'ночь' };

/** A time of day that this place has: the nearest one. */
const timeOf = (id: string, time: string | null): Time => {
  // The id must be in BACKGROUNDS. A time that is not listed gives the first entry, so shelter
  // asked for evening gives night, and null does the same.
  const { times } = BACKGROUNDS[id]!;
  return times.find((one) => one === time) ?? times[0]!;
};

/**
 * For a known place the time is settled first, so the name matches a key of FILES: garden with
 * null gives bg/garden_day. An unknown place keeps the time as given, misses in FILES, and gets
 * the rough picture.
 */
export const bgFile = (id: string, time: string | null): string =>
  `bg/${id}_${BACKGROUNDS[id] ? timeOf(id, time) : time}`;
export const bustFile = (art: string, outfit: string, face: string): string => `bust/${art}_${outfit}_${face}`;
export const vessilFile = (art: string, outfit: string, pose: string): string => `vessil/${art}_${outfit}_${pose}`;
export const stillFile = (id: string): string => `still/${id}`;

/** Old photographs have dark corners. */
function darken(pen: Pen): void {
  pen.save();
  pen.translate(160, 120);
  // In these units the picture runs from -1 to 1 both ways, so the round gradient becomes an
  // ellipse. The corners lie 1.41 from the middle, beyond 1.08, and come out fully dark; the
  // middles of the sides, at 1, only partly.
  pen.scale(160, 120);
  const corners = pen.createRadialGradient(0, 0, 0.85, 0, 0, 1.08);
  corners.addColorStop(0, 'rgba(26,18,10,0)');
  corners.addColorStop(1, '#1a120a');
  pen.fillStyle = corners;
  pen.fillRect(-2, -2, 4, 4);
  pen.restore();
}

const place = (id: string, time: Time): Painting => ({
  paint: (pen) => BACKGROUNDS[id]!.paint(pen, time, chance(id)),
  tones: 26,
});
const still = (id: string): Painting => ({
  paint: (pen) => {
    pen.scale(2, 2); // They are drawn on 320 by 240.
    paper(pen);
    STILLS[id]!(pen, chance(id));
    darken(pen);
  },
  tones: 12,
});

/** The pictures that there are, by the names of their files. */
export const FILES: Readonly<Record<string, Painting>> = {
  ...Object.fromEntries(
    Object.entries(BACKGROUNDS).flatMap(([id, { times }]) =>
      times.map((time) => [`bg/${id}_${time}`, place(id, time)] as const),
    ),
  ),
  ...Object.fromEntries(Object.keys(STILLS).map((id) => [stillFile(id), still(id)])),
};

/** A picture as it was made, whatever the window: places 640 by 480, memories half as large. */
export function image(file: string): HTMLCanvasElement | undefined {
  const painting = FILES[file];
  return painting && painted(file, painting, plain(file.startsWith('still/') ? 0.5 : 1));
}

/** How a place was shown last: those to come are painted alike while somebody reads. */
let shown = plain();
export const isReady = (file: string): boolean => isPainted(file, shown);
export function prepare(file: string): void {
  const painting = FILES[file];
  if (painting) painted(file, painting, shown);
}

const cache = new Map<string, HTMLCanvasElement>();
const kept = (key: string, make: () => HTMLCanvasElement): HTMLCanvasElement => {
  let picture = cache.get(key);
  if (!picture) {
    // The entry made first goes first, as a hit does not renew its place; if it is still needed it
    // is made again. The canvas handed out is the cached one itself, so callers must not paint on
    // it.
    if (cache.size > 60) cache.delete(cache.keys().next().value!);
    picture = make();
    cache.set(key, picture);
  }
  return picture;
};

/** For places that nobody has painted: bands of colour with a horizon. */
export function bgPixels(_id: string, time: string | null): Raster {
  const raster = new Raster(320, 240);
  const night = time === 'night';
  raster.dither(0, 0, 320, 150, night ? ['#0c1230', '#2c3c66'] : ['#6c94b0', '#e0d8b0']);
  raster.dither(0, 150, 320, 90, night ? ['#1c2430', '#0c1018'] : ['#6c7c54', '#38442c']);
  return raster;
}

export function bustPixels(who: string, _bust: Bust, frame: number): Raster {
  const raster = new Raster(150, 200);
  const plate = CAST[who]?.plate ?? '#6a6a7a';
  raster.ellipse(75 + frame, 60, 22, 28, plate);
  raster.ellipse(75, 170, 44, 74, plate);
  return raster.outline('#141018');
}

/** Old paper; as a veil it has only the dark corners. */
export function stillPixels(isVeil = false): Raster {
  const raster = new Raster(320, 240);
  if (!isVeil) raster.dither(0, 0, 320, 240, ['#3a2a1a', '#8a6a42', '#d8bc8a', '#8a6a42']);
  for (let y = 0; y < 240; y++) {
    for (let x = 0; x < 320; x++) {
      // Distance in half-widths and half-heights, so 1 is the middle of a side. There (1 - 0.85) *
      // 64 is 9.6, and only dots whose BAYER value is below that turn dark.
      const far = Math.hypot((x - 160) / 160, (y - 120) / 120);
      if (far > 0.85 && (far - 0.85) * 64 > BAYER[(y % 4) * 4 + (x % 4)]!) raster.set(x, y, '#1a120a');
    }
  }
  return raster;
}

const firstOutfit = (who: string) => Object.keys(CAST[who]?.outfits ?? {})[0] ?? '';

/** How much light is left to those who are silent. */
const silence = 0.55;

interface Half {
  /** What it shows, and with how many dots for a unit of the layout. */
  key: string;
  scale: number;
  person: Person;
  isDim: boolean;
  paint(pen: Pen): void;
}
/** Half of somebody: the body, or the head in front of the head-tails. */
function half({ isDim, ...whole }: Half): HTMLCanvasElement {
  const { key, scale, person, paint } = whole;
  return kept(`${key}:${isDim}:${scale}`, () => {
    const { canvas, pen } = board(Math.ceil(BUST.w * scale), Math.ceil(BUST.h * scale));
    if (isDim) {
      // A filter would be worked out anew in every frame.
      pen.drawImage(half({ ...whole, isDim: false }), 0, 0);
      // Paints only where the bright half already has dots, so the empty space around the person
      // stays transparent instead of becoming a dark rectangle. Black at 0.45 leaves 0.55 of the
      // light.
      pen.globalCompositeOperation = 'source-atop';
      pen.fillStyle = `rgba(0,0,0,${1 - silence})`;
      pen.fillRect(0, 0, canvas.width, canvas.height);
      return canvas;
    }
    pen.scale(scale, scale);
    inScale(pen, person, () => paint(pen));
    return canvas;
  });
}

const tails = new Map<string, Tails>();
/**
 * Needs the form #rrggbb. For #d8a850, 216, 168 and 80 become 119, 92 and 44, giving #775c2c.
 * Tails do not pass through half, so their dimming is done on the colours.
 */
const darker = (colour: string): string =>
  `#${[1, 3, 5]
    .map((at) =>
      Math.round(Number.parseInt(colour.slice(at, at + 2), 16) * silence)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
const dimmed = (colours: TailColours): TailColours => ({
  skin: darker(colours.skin),
  dark: darker(colours.dark),
  light: darker(colours.light),
  line: darker(colours.line),
  ...(colours.cap && { cap: darker(colours.cap) }),
});
/** Without the caps that keep cold tips warm. */
const bare = ({ skin, dark, light, line }: TailColours): TailColours => ({ skin, dark, light, line });

interface Standing {
  who: string;
  person: Person;
  bust: Bust;
  isDim: boolean;
  time: number;
  frame: number;
}
function paintPerson(pen: Pen, { who, person, bust, isDim, time, frame }: Standing): void {
  const { outfit = firstOutfit(who), face = 'calm', vessil = 'still' } = bust;
  // The scale is negative when drawBust has mirrored the person, hence the abs. Above 2 the halves
  // stay at 2 and are stretched: at 3, by one and a half.
  const scale = Math.min(2, Math.abs(pen.getTransform().a));
  const put = (key: string, paint: (under: Pen) => void) => {
    const picture = half({ key, scale, person, isDim, paint });
    // Divides the real canvas size, not BUST.w, because half rounds the size up and the layout box
    // would squeeze the dots slightly.
    pen.drawImage(picture, 0, 0, picture.width / scale, picture.height / scale);
  };
  const hasCap = outfit === 'cap';
  const hang = () => {
    if (!person.tails) return;
    const colours = outfit === 'bare' ? bare(person.tails) : person.tails;
    const moving = tails.get(who) ?? new Tails();
    tails.set(who, moving);
    const pair = moving.at(vessil, time);
    inScale(pen, person, () => paintTails(pen, HEAD.x, HEAD.y, pair, vessil, isDim ? dimmed(colours) : colours));
  };
  // Tails go under the body when behind, otherwise between body and head. Crossed ones are hung a
  // second time over everything, but clipped to start 46 below HEAD.y, so the head still hides
  // their roots.
  const layer = layerOf(vessil);
  if (layer === 'behind') hang();
  put(`${who}:${outfit}`, (under) => paintBody(under, person, outfit));
  if (layer !== 'behind') hang();
  put(`${who}::${face}:${frame}:${hasCap}`, (under) => paintHead(under, person, face, frame, hasCap));
  if (layer !== 'crossed') return;
  pen.save(); // Crossed over the breast, but their roots stay behind the head.
  pen.beginPath();
  pen.rect(-100, HEAD.y + 46, 500, 400);
  pen.clip();
  hang();
  pen.restore();
}
/** Everybody blinks at times of his own, and moves his lips while he speaks. */
function frameOf(who: string, time: number, isSpeaking: boolean): number {
  // A blink lasts 0.13 out of every 4.1, shifted by the length of the name. Four letters shift it
  // by 6.8, which leaves 2.7, so the first blink comes at 1.4. Blinking wins over speaking.
  if ((time + who.length * 1.7) % 4.1 < 0.13) return FRAMES.blink;
  return isSpeaking && Math.floor(time * 8) % 2 ? FRAMES.speak : 0;
}

export function drawBust(pen: Pen, who: string, bust: Bust, isDim: boolean, time: number, isSpeaking = false): void {
  const cast = CAST[who];
  const person = cast ? PEOPLE[cast.art ?? who] : stranger(who);
  // Somebody outside CAST must be a stranger with a picture or nothing is drawn: the rough way
  // below ends in bustCaption, which reads CAST[who] without a check.
  if (!cast && !person) return;
  const x = SLOT_X[bust.slot] ?? 320;
  const frame = isDim ? 0 : frameOf(who, time, isSpeaking);
  if (person) {
    pen.save();
    pen.translate(x - BUST.w / 2, BUST.top);
    const { a, e, f } = pen.getTransform();
    // Must come before the mirroring: afterwards a would be negative, and using it for both axes
    // would turn the person upside down.
    pen.setTransform(a, 0, 0, a, Math.round(e), Math.round(f)); // Between dots, they would be blurred.
    // Those right of the middle are mirrored; the shift by BUST.w first keeps them in the same
    // box.
    if (x > 320) {
      pen.translate(BUST.w, 0);
      pen.scale(-1, 1);
    }
    paintPerson(pen, { who, person, bust, isDim, time, frame });
    pen.restore();
    return;
  }
  if (isDim) pen.filter = 'brightness(55%)';
  pen.imageSmoothingEnabled = false;
  const rough = kept(`bust:${who}:${frame}`, () => bustPixels(who, bust, frame).canvas());
  pen.drawImage(rough, x - BUST.w / 2, BUST.top - 70, BUST.w, BUST.h);
  bustCaption(pen, who, bust, x, isDim);
  pen.filter = 'none';
}

/** Tells authors what is missing. */
export function bustCaption(pen: Pen, who: string, bust: Bust, x: number, isDim: boolean): void {
  const { name, outfits, vessil } = CAST[who]!;
  const outfit = outfits[bust.outfit ?? ''] ?? Object.values(outfits)[0];
  const lines = [
    `${name} · ${outfit?.name ?? ''}`,
    FACE_NAMES[bust.face ?? 'calm'] ?? bust.face!,
    ...(vessil ? [`вессил: ${VESSIL[bust.vessil ?? 'still'] ?? bust.vessil}`] : []),
  ];
  const width = Math.max(...lines.map((text) => measure('text', text))) + 12;
  pen.fillStyle = 'rgba(8,6,14,0.7)';
  pen.fillRect(x - width / 2, 38, width, lines.length * 16 + 4);
  for (const [at, text] of lines.entries()) centred(pen, 'text', text, x, 40 + 16 * at, isDim ? '#b0a8b8' : '#efe4cc');
}

function plate(pen: Pen, x: number, y: number, text: string): void {
  pen.fillStyle = 'rgba(8,6,14,0.7)';
  pen.fillRect(x, y, measure('text', text) + 12, 20);
  draw(pen, 'text', text, x + 6, y + 2, '#efe4cc');
}

/** With `t`, whatever lives in the place moves. */
export function drawBg(pen: Pen, id: string, time: string | null, t?: number): void {
  const file = bgFile(id, time);
  const painting = FILES[file];
  if (painting) {
    shown = viewOf(pen.canvas);
    const live = t === undefined ? undefined : (over: Pen) => LIFE[id]?.(over, t, timeOf(id, time));
    fill(pen, painted(file, painting, shown), shown, live);
    return;
  }
  pen.imageSmoothingEnabled = false;
  pen.drawImage(
    kept(`bg:${id}:${time}`, () => bgPixels(id, time).canvas()),
    0,
    0,
    640,
    480,
  );
  plate(pen, 8, 8, `ФОН · ${BACKGROUNDS[id]?.place ?? id}${time ? ` · ${TIMES[time] ?? time}` : ''}`);
}

export function drawStill(pen: Pen, id: string): void {
  const memory = MEMORIES[id];
  const file = stillFile(id);
  const painting = FILES[file];
  if (painting) {
    shown = viewOf(pen.canvas);
    fill(pen, painted(file, painting, shown), shown);
    return;
  }
  pen.imageSmoothingEnabled = false;
  // One key serves every memory, since the rough paper is the same and just the text over it
  // differs.
  pen.drawImage(
    kept('still', () => stillPixels().canvas()),
    0,
    0,
    640,
    480,
  );
  const title = `Воспоминание · ${memory?.title ?? id}${memory?.year ? ` · ${memory.year}` : ''}`;
  centred(pen, 'bold', title, 320, 120, '#2a1a0a');
  for (const [at, text] of wrap('text', memory?.what ?? '', 440).entries())
    centred(pen, 'text', text, 320, 150 + 18 * at, '#3a2410');
}

export const Art = {
  FILES,
  Raster,
  BAYER,
  SLOT_X,
  BUST,
  TIMES,
  image,
  bustFile,
  vessilFile,
  bgFile,
  stillFile,
  drawBust,
  bustCaption,
  drawBg,
  drawStill,
  stillPixels,
  bustPixels,
  bgPixels,
};
