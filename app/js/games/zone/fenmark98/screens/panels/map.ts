/*
 * Gathers what the player may see on the map and draws it over the painted picture. marksOf reads
 * the game and the filters and returns marks in land metres. MapSheet keeps the zoom and the
 * centre and turns metres into canvas pixels, with north up. Its draw method also stores the marks
 * it painted, and under searches those, so a pointer question needs an earlier draw and answers
 * for what was last shown.
 */
import { clamp } from '#lib/numbers.ts';
import { hostileToPlayer } from '../../rules/actors.ts';
import { away } from '../../rules/clock.ts';
import type { Game } from '../../rules/game.ts';
import { questList } from '../../rules/story.ts';
import { isOverlooked } from '../../story/wonders.ts';
import { drawGlyph, type GlyphName } from '../skin/glyphs.ts';
import { side } from './map-picture.ts';

export type Filter = 'tasks' | 'stashes' | 'places' | 'people' | 'shelters';
export const FILTERS: readonly (readonly [key: Filter, label: string, glyph: GlyphName])[] = [
  ['tasks', 'Задания', 'tasks'],
  ['stashes', 'Тайники', 'stash'],
  ['places', 'Места', 'places'],
  ['people', 'Люди', 'people'],
  ['shelters', 'Укрытия', 'shelter'],
];

/** Boxes that came into the picture by chance. */
const ON_QUILLANS_MAP: ReadonlySet<string> = new Set(['start', 'oakpine', 'substation', 'chapel', 'dachas']);

interface Mark {
  x: number;
  y: number;
  text: string;
  glyph: GlyphName;
  colour: string;
  size?: number;
  /** Written beside it even when nobody points there. */
  isNamed?: boolean;
}

/** What the PDA knows, by what the player wants to see. */
export function marksOf(game: Game, shows: Readonly<Record<Filter, boolean>>): Mark[] {
  const { world, player, places } = game;
  const marks: Mark[] = [];
  // Places the player has been to; several of the tests below measure from them.
  const visited = Object.values(world.places).filter(({ id }) => places.has(id));
  // The groups are added in this order and painted in the same order, so tasks end up on top of
  // everything else.
  if (shows.shelters)
    for (const zone of world.zones) {
      // A shelter is known only near a visited place: with a radius of 40, up to 70 metres from
      // its centre.
      if (!zone.shelter || !visited.some((place) => away(place, zone) < place.r + 30)) continue;
      marks.push({
        x: zone.x,
        y: zone.y,
        text: zone.name ? `Укрытие: ${zone.name}` : 'Укрытие',
        glyph: 'shelter',
        colour: '#8cc0e0',
        size: 12,
      });
    }
  if (shows.places)
    for (const place of Object.values(world.places)) {
      if (!place.name) continue;
      const isKnown = places.has(place.id) || isOverlooked(game, place);
      // An undiscovered place is hinted at, without its name, when it lies within 190 metres of a
      // visited place or of the player.
      if (!isKnown && !visited.some((one) => away(one, place) < 190) && away(player, place) > 190) continue;
      marks.push({
        x: place.x,
        y: place.y,
        text: isKnown ? place.name : 'Там что-то есть',
        glyph: isKnown ? 'places' : 'info',
        colour: isKnown ? (place.isCamp ? '#a8e070' : '#f0ead0') : '#b8b090',
        size: isKnown ? 15 : 10,
        isNamed: isKnown,
      });
    }
  // An opened stash stays on the map even when it is empty, in a duller colour. The flag adds the
  // listed ones before they have been opened.
  if (shows.stashes)
    for (const stash of game.stashes)
      if (stash.opened || (game.flag('quillan_map') && ON_QUILLANS_MAP.has(stash.id)))
        marks.push({
          x: stash.x,
          y: stash.y,
          text: `${stash.name}${stash.items.length ? '' : ' (пусто)'}`,
          glyph: 'stash',
          colour: stash.items.length ? '#e4c05a' : '#8a8470',
          size: 13,
        });
  if (shows.people)
    for (const actor of game.actors) {
      if (actor.dead || actor.kind !== 'human') continue;
      const isNear = away(actor, player) < 70;
      // Named people who stand still in or close to a visited place are shown from any distance;
      // others need to be within 70 metres.
      const isCounter =
        actor.person !== null && actor.static && visited.some((place) => away(place, actor) < place.r + 8);
      if (!isNear && !isCounter) continue;
      const isFoe = hostileToPlayer(game, actor);
      // A hostile person also has to be in sight from the player's eyes, otherwise the map would
      // give away an ambush. The test aims 1.5 above the actor's z.
      if (isFoe && !world.lineOfSight(player.x, player.y, game.eyeZ(), actor.x, actor.y, actor.z + 1.5)) continue;
      marks.push({
        x: actor.x,
        y: actor.y,
        text: actor.name,
        glyph: 'people',
        colour: isFoe ? '#ff6a4c' : '#9fd08a',
        size: 11,
      });
    }
  if (shows.tasks)
    for (const { title, main, state, objectives } of questList(game)) {
      if (state !== 'active') continue;
      // Steps already done, or without a position, get no mark. Comparing with undefined lets a
      // coordinate of 0 through.
      for (const { text, x, y, done } of objectives)
        if (!done && x !== undefined && y !== undefined)
          marks.push({
            x,
            y,
            text: `${title}: ${text}`,
            glyph: 'tasks',
            colour: main ? '#ffd850' : '#8cd0f0',
            size: main ? 19 : 15,
          });
    }
  return marks;
}

/** The map under the hand: pulled, made larger, and asked with the pointer. */
export class MapSheet {
  private zoom = 0;
  /**
   * The land point in the middle of the canvas, in metres. It starts at the centre of the 1024
   * metre square.
   */
  private x = 512;
  private y = 512;
  private marks: Mark[] = [];
  private readonly picture: CanvasImageSource;

  constructor(picture: CanvasImageSource) {
    this.picture = picture;
  }

  centre({ player }: Game): void {
    this.x = player.x;
    this.y = player.y;
  }

  /**
   * Canvas pixels per metre. At zoom 0 the longer side just spans the land, so 2048 pixels give 2;
   * each step multiplies by 1.35, so two steps give about 3.65.
   */
  private scale({ width, height }: HTMLCanvasElement): number {
    return (Math.max(width, height) / side) * 1.35 ** this.zoom;
  }

  zoomBy(steps: number): void {
    this.zoom = clamp(this.zoom + steps, 0, 8);
  }

  /**
   * Moves the centre against the hand, with the opposite sign for y because land y grows upwards.
   * The limits are applied in the next draw, not here.
   */
  pull(canvas: HTMLCanvasElement, dx: number, dy: number): void {
    const scale = this.scale(canvas);
    this.x -= dx / scale;
    this.y += dy / scale;
  }

  /**
   * From land metres to canvas pixels. On a 1024 by 600 canvas at zoom 0, centred on 512, 512, the
   * point 612, 612 lands at 612, 200.
   */
  private at(canvas: HTMLCanvasElement, x: number, y: number): [number, number] {
    const scale = this.scale(canvas);
    return [canvas.width / 2 + (x - this.x) * scale, canvas.height / 2 - (y - this.y) * scale];
  }

  draw(canvas: HTMLCanvasElement, game: Game, shows: Readonly<Record<Filter, boolean>>, ratio: number): void {
    const pen = canvas.getContext('2d')!;
    const { width, height } = canvas;
    const scale = this.scale(canvas);
    const [halfX, halfY] = [width / 2 / scale, height / 2 / scale];
    // Keeps the view inside the land. When the view is at least as wide as the land, the centre is
    // fixed to the middle, since no range is left to clamp to. On a 1024 by 600 canvas at zoom 0,
    // x is fixed at 512 and y may run from 300 to 724.
    this.x = halfX * 2 >= side ? side / 2 : clamp(this.x, halfX, side - halfX);
    this.y = halfY * 2 >= side ? side / 2 : clamp(this.y, halfY, side - halfY);
    pen.fillStyle = '#1a1c16';
    pen.fillRect(0, 0, width, height);
    // The north-west corner of the land, which is the top left of the picture.
    const [left, top] = this.at(canvas, 0, side);
    pen.imageSmoothingEnabled = true;
    pen.drawImage(this.picture, left, top, side * scale, side * scale);
    // This changes the font and the alignment, so the settings for the labels have to come after
    // it.
    this.drawGrid(pen, canvas, scale);
    this.marks = marksOf(game, shows);
    pen.textAlign = 'center';
    pen.textBaseline = 'top';
    pen.font = `bold ${Math.round(11 * ratio)}px "Trebuchet MS", "Liberation Sans", sans-serif`;
    for (const { x, y, text, glyph, colour, size = 14, isNamed } of this.marks) {
      const [sx, sy] = this.at(canvas, x, y);
      drawGlyph(pen, glyph, sx, sy, size * ratio, colour);
      if (!isNamed) continue;
      pen.lineWidth = 3 * ratio;
      pen.strokeStyle = 'rgba(24,24,16,0.75)';
      // The dark outline goes first; drawn after the fill it would cover the letters.
      pen.strokeText(text, sx, sy + 9 * ratio);
      pen.fillStyle = colour;
      pen.fillText(text, sx, sy + 9 * ratio);
    }
    const [px, py] = this.at(canvas, game.player.x, game.player.y);
    pen.save();
    pen.translate(px, py);
    // At yaw 0 the arrow points east. The minus turns it counterclockwise as yaw grows, since
    // canvas angles run clockwise.
    pen.rotate(-game.player.yaw);
    pen.scale(ratio, ratio);
    pen.fillStyle = '#ff5a30';
    pen.strokeStyle = '#1c0c06';
    pen.lineWidth = 1.5;
    pen.beginPath();
    for (const [x, y] of [
      [11, 0],
      [-7, 7],
      [-3, 0],
      [-7, -7],
    ] as const)
      pen.lineTo(x, y);
    pen.closePath();
    pen.fill();
    pen.stroke();
    pen.restore();
  }

  private drawGrid(pen: CanvasRenderingContext2D, canvas: HTMLCanvasElement, scale: number): void {
    pen.fillStyle = 'rgba(40,44,28,0.28)';
    // The land is square, so one loop serves both directions: lines every 128 metres from edge to
    // edge, nine each way.
    for (let line = 0; line <= side; line += 128) {
      const [x, y] = this.at(canvas, line, line);
      pen.fillRect(Math.round(x), 0, 1, canvas.height);
      pen.fillRect(0, Math.round(y), canvas.width, 1);
    }
    // The scale bar is 100 metres long at the current zoom, and its light half marks 50.
    const bar = 100 * scale;
    pen.fillStyle = '#20241a';
    pen.fillRect(10, canvas.height - 14, bar, 4);
    pen.fillStyle = '#e8e2c4';
    pen.fillRect(10, canvas.height - 13, bar / 2, 2);
    pen.textAlign = 'left';
    pen.fillStyle = '#20241a';
    pen.font = '11px "Liberation Sans", sans-serif';
    pen.fillText('100 м', 14 + bar, canvas.height - 18);
  }

  /** What lies under the pointer. */
  under(canvas: HTMLCanvasElement, x: number, y: number, ratio: number): string | undefined {
    const near = this.marks
      .map((mark) => {
        const [sx, sy] = this.at(canvas, mark.x, mark.y);
        return { mark, far: Math.hypot(sx - x, sy - y) };
      })
      .filter(({ far }) => far < 13 * ratio)
      .sort((a, b) => a.far - b.far);
    // Joins up to four of the nearest marks, one to a line, with equal texts merged. With nothing
    // in reach the result is undefined.
    return near[0] && [...new Set(near.slice(0, 4).map(({ mark }) => mark.text))].join('\n');
  }
}
