import { twoDigits } from '#lib/clock-text.ts';
import { paintActor } from './cast.ts';
import { height, paintGround, width } from './grounds.ts';
import { Pen } from './pen.ts';
import { type Episode, episodes, type Ground, lengthOf, type Shot } from './scripts.ts';

export { height, width };

export type Track = 'english' | 'russian' | 'commentary' | 'commentary_ru';
export interface Cue {
  start: number;
  end: number;
  text: string;
}
export type Cues = Record<string, Record<Track, Cue[]>>;

/** What is said in every episode, by its number of two digits. */
export function cuesOf(all: readonly Episode[] = episodes): Cues {
  return Object.fromEntries(
    all.map(({ shots }, index) => {
      const tracks: Record<Track, Cue[]> = { english: [], russian: [], commentary: [], commentary_ru: [] };
      let at = 0;
      for (const shot of shots) {
        const [start, end] = [at + 0.25, at + shot.seconds - 0.15];
        for (const track of Object.keys(tracks) as Track[])
          if (shot[track]) tracks[track].push({ start, end, text: shot[track] });
        at += shot.seconds;
      }
      return [twoDigits(index + 1), tracks];
    }),
  );
}

/** Where the camera comes near: the middle of those who stand together, in every second shot. */
function closeUp({ ground, who }: Shot, index: number): number | undefined {
  if (ground === 'table' || who.length === 0 || index === 0 || index === 3) return undefined;
  const places = who.flatMap((each) => [...each.matchAll(/(?<= |>)\d+/g)].map(([place]) => Number(place)));
  const [left, right] = [Math.min(...places), Math.max(...places)];
  const isHigh = who.some((each) => Number(/@(\d+)/.exec(each)?.[1] ?? 0) > 30 || /grumbold|drip|beam/.test(each));
  return isHigh || right - left > 56 ? undefined : (left + right) / 2;
}

/** Draws a moment of an episode, 192 × 144. The same moment always looks the same. */
export function paintMoment(context: CanvasRenderingContext2D, number: number, time: number): void {
  const episode = episodes[number - 1] ?? episodes[0]!;
  const { shots } = episode;
  let from = 0;
  let at = 0;
  while (at < shots.length - 1 && time >= from + shots[at]!.seconds) from += shots[at++]!.seconds;
  const { seconds, ground, who } = shots[at]!;
  const since = Math.max(0, time - from);
  const pen = new Pen(context);
  const near = closeUp(shots[at]!, at);
  const [left, top] = [Math.max(0, Math.min(width / 2, Math.round((near ?? 0) - width / 4))), height / 2 - 4];
  if (near !== undefined) context.setTransform(2, 0, 0, 2, -2 * left, -2 * top);
  const floor = paintGround(pen, ground, since, number > 7);
  for (const actor of who) paintActor(pen, actor, floor, Math.min(1, since / seconds), since);
  context.setTransform(1, 0, 0, 1, 0, 0);
  const shade = Math.max(0, 1 - since / 0.25, at === shots.length - 1 ? 1 - (lengthOf(episode) - time) / 0.8 : 0);
  context.fillStyle = `rgb(0 0 0 / ${Math.min(1, shade).toFixed(2)})`;
  context.fillRect(0, 0, width, height);
}

/** Draws a picture of the gallery: everybody at once, half a second after they have come. */
export function paintPicture(context: CanvasRenderingContext2D, ground: Ground, who: readonly string[]): void {
  const pen = new Pen(context);
  const floor = paintGround(pen, ground, 0.5, true);
  for (const actor of who) paintActor(pen, actor, floor, 0.5, 0.5);
}

/** One of the cast on its own, as large as the canvas allows. */
export function paintPortrait(context: CanvasRenderingContext2D, who: string, time: number): void {
  const { width: wide, height: high } = context.canvas;
  context.clearRect(0, 0, wide, high);
  paintActor(new Pen(context), `${who} ${Math.round(wide / 2)}`, high - Math.round(high / 10) + 3, 0, time);
}
