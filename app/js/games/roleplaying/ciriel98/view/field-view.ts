/*
 * Paints one walkable map, frame by frame, from the state of a `Field`. `draw` first takes the
 * canvas size into `seen`, since `camera` needs it to work out the corner `ox, oy` that the
 * painting steps subtract from map pixels. Then come the layers from back to front: ground, sight
 * cones, whatever stands there sorted by depth, marks, darkness and weather. `update` only moves
 * the clock `t`, which drives the flicker, sway and idle steps. People and beasts come from cached
 * pictures, while other things are put together from small rectangles each time.
 */
import type { Field } from '../rules/field.ts';
import { type FieldObject, type Follower, JUMP, SIGHT, TS } from '../rules/field-types.ts';
import { type Direction, LH, LW } from '../rules/state.ts';
import { glow } from './art/paint.ts';
import { stranger } from './art/strangers.ts';
import { Ground } from './ground.ts';
import type { Pen } from './kit.ts';
import { beast } from './pix/beasts.ts';
import { walker } from './pix/figure.ts';
import { lookNow } from './pix/looks.ts';

/**
 * Looks in this set are drawn by `creature` from beast pictures. Both `object` and `enemy` ask it;
 * a look found neither here nor in `props` is drawn as a person.
 */
const animals: ReadonlySet<string> = new Set(['rat', 'crab', 'hound', 'eel', 'moth', 'drone', 'sec_mech', 'kvarn']);
/**
 * Only the corner is rounded, so sizes have to come in whole; `fire` rounds its wobble before it
 * enters the flame's height for that reason.
 */
const fill = (pen: Pen, x: number, y: number, w: number, h: number, colour: string) => {
  pen.fillStyle = colour;
  pen.fillRect(Math.round(x), Math.round(y), w, h);
};
/**
 * Angles are in radians and y grows downwards, so a positive quarter turn is down. The second `%
 * 4` brings negative turns back into range: -π/2 gives turn -1, then 3, which is 'up'.
 */
const facing = (angle: number): Direction => {
  const turn = Math.round(angle / (Math.PI / 2));
  return (['right', 'down', 'left', 'up'] as const)[((turn % 4) + 4) % 4]!;
};

/** Things that stand on the ground, by type; the corner of their tile comes in. */
const things: Readonly<Record<string, (pen: Pen, x: number, y: number, object: FieldObject, t: number) => void>> = {
  crate: (pen, x, y) => {
    fill(pen, x + 1, y - 2, 14, 17, '#5c4028');
    fill(pen, x + 1, y - 2, 14, 9, '#b08a5c');
    fill(pen, x + 1, y + 7, 14, 7, '#8c6844');
    fill(pen, x + 3, y, 10, 5, '#94704a');
    fill(pen, x + 7, y + 7, 2, 7, '#5c4028');
  },
  lever: (pen, x, y, { on }) => {
    fill(pen, x + 3, y + 9, 10, 5, '#5c6068');
    fill(pen, x + 4, y + 9, 8, 1, '#9ca0a8');
    // Handle and knob move together: 6 pixels to the right when `on`, at the left otherwise.
    fill(pen, on ? x + 10 : x + 4, y, 2, 10, '#8c6844');
    fill(pen, on ? x + 9 : x + 3, y - 2, 4, 4, '#d8503c');
  },
  brace: (pen, x, y) => {
    fill(pen, x + 6, y - 8, 5, 23, '#7c5840');
    fill(pen, x + 1, y - 8, 15, 4, '#94704c');
    fill(pen, x + 7, y + 2, 3, 1, '#2c1c14');
  },
  fragile: (pen, x, y) => {
    fill(pen, x, y, 16, 16, '#8c8078');
    fill(pen, x + 3, y + 2, 1, 9, '#2c2428');
    fill(pen, x + 4, y + 7, 6, 1, '#2c2428');
    fill(pen, x + 9, y + 8, 1, 7, '#2c2428');
  },
  gate: (pen, x, y, { on }) => {
    // With `on` set just a post 3 pixels wide remains at the left edge, which leaves the way
    // visibly free.
    if (on) {
      fill(pen, x, y - 6, 3, 20, '#5c4434');
      return;
    }
    fill(pen, x, y - 8, 16, 23, '#6c5040');
    for (const bar of [1, 5, 9, 13]) fill(pen, x + bar, y - 7, 2, 21, '#a88860');
    fill(pen, x, y - 1, 16, 2, '#4c382c');
    fill(pen, x + 11, y + 3, 3, 3, '#e0b850');
  },
  end: (pen, x, y, { look }, t) => {
    if (look === 'wheel') {
      pen.strokeStyle = '#a8a0a0';
      pen.lineWidth = 3;
      pen.beginPath();
      // An end angle of 7 is more than 2π, which canvas draws as one full circle.
      pen.arc(x + 8, y + 4, 7, 0, 7);
      pen.stroke();
      fill(pen, x + 7, y - 3, 2, 14, '#a8a0a0');
      fill(pen, x + 1, y + 3, 14, 2, '#a8a0a0');
      return;
    }
    if (look === 'rope') {
      // Each ring sits 3 pixels higher and is 2 narrower than the last, so ring 3 is 8 wide and
      // the coil tapers upwards.
      for (const ring of [0, 1, 2, 3]) {
        fill(pen, x + 1 + ring, y + 10 - ring * 3, 14 - ring * 2, 3, ring % 2 ? '#c8a870' : '#a88850');
        fill(pen, x + 1 + ring, y + 12 - ring * 3, 14 - ring * 2, 1, '#6c5430');
      }
      return;
    }
    fill(pen, x, y - 10, 16, 25, '#2c1e18');
    fill(pen, x + 2, y - 8, 12, 23, '#7c5438');
    fill(pen, x + 7, y - 8, 1, 23, '#5c3c28');
    fill(pen, x + 11, y + 3, 2, 2, '#f0d070');
    // Any look other than wheel and rope ends up as this door. Both bars of the marker share one
    // sine, so they bob as one piece.
    fill(pen, x + 6, y - 16 + Math.sin(t * 4) * 1.5, 4, 3, '#f4c86a');
    fill(pen, x + 7, y - 13 + Math.sin(t * 4) * 1.5, 2, 2, '#f4c86a');
  },
  cocoon: (pen, x, y, _object, t) => {
    fill(pen, x + 2, y + 8, 12, 6, '#8c7c6c');
    fill(pen, x + 3, y + 6, 10, 3, '#b0a088');
    // This local number hides the imported `glow` function inside this entry. It swings between
    // 0.2 and 0.8 and serves as the alpha.
    const glow = 0.5 + 0.3 * Math.sin(t * 2);
    fill(pen, x + 6, y - 1, 4, 7, `rgba(140,220,208,${glow})`);
    fill(pen, x + 7, y + 1, 2, 4, '#e8fff0');
  },
  drift: (pen, x, y) => {
    fill(pen, x, y + 3, 16, 10, '#6c4c34');
    fill(pen, x, y + 3, 16, 3, '#947050');
    fill(pen, x + 13, y + 4, 3, 8, '#c8a878');
  },
  repair: (pen, x, y, _object, t) => {
    fill(pen, x + 7, y - 6, 2, 12, '#5c4434');
    fill(pen, x + 4, y - 9, 8, 8, '#4c4448');
    // The sine is above 0.6 for roughly three tenths of its period, so the lamp gives short blinks
    // with longer dark gaps.
    if (Math.sin(t * 9) > 0.6) fill(pen, x + 5, y - 8, 6, 6, '#c89c50');
    fill(pen, x + 4, y + 6, 8, 5, '#3c3034');
  },
  grab: (pen, x, y, _object, t) => {
    fill(pen, x + 4, y + 5, 8, 7, '#c8603c');
    fill(pen, x + 6, y + 3, 4, 3, '#f0d8a0');
    // Adding `x` shifts the sparkle from one object to the next, so that several in view do not
    // flash together.
    if (Math.sin(t * 3 + x) > 0.8) fill(pen, x + 12, y + 2, 2, 2, '#ffffff');
  },
  bridge: () => {},
};
/**
 * Scenery chosen by the `look` of an npc. `object` asks here before it tries animals and people,
 * so a name added here takes that look away from both.
 */
const props: Readonly<Record<string, (pen: Pen, x: number, y: number, t: number) => void>> = {
  fire: (pen, x, y, t) => {
    fill(pen, x + 1, y + 10, 14, 3, '#4c3428');
    fill(pen, x + 3, y + 8, 10, 3, '#6c4c34');
    for (const [at, colour] of ['#d85c2c', '#f09c3c', '#ffe08c'].entries()) {
      // The foot of each flame stays at y + 10 because its top is set from the height. Without the
      // wobble the outer flame is 12 high and 10 wide, the inner one 6 high and 2 wide.
      const high = 12 - 3 * at + Math.round(Math.sin(t * 9 + x + at) * 1.5);
      fill(pen, x + 3 + 2 * at, y + 10 - high, 10 - 4 * at, high, colour);
    }
    glow(pen, x + 8, y + 6, 46, '#ff9c50', 0.34 + 0.04 * Math.sin(t * 7 + x));
  },
  doorway: (pen, x, y, t) => {
    fill(pen, x - 1, y - 14, 18, 28, '#3c2c4c');
    fill(pen, x + 1, y - 12, 14, 26, '#fff0c0');
    fill(pen, x + 1, y - 12, 14, 8, '#ffd890');
    fill(pen, x + 12, y - 12, 5, 27, '#7c5c6c');
    // Each streak drifts left by 14 pixels a second and starts again after 18; the 7 pixel offsets
    // keep the three apart.
    for (const at of [0, 1, 2]) fill(pen, x - 3 - ((t * 14 + at * 7) % 18), y - 6 + at * 6, 6, 1, '#ffffff88');
    glow(pen, x + 8, y, 34, '#ffd890', 0.4);
  },
  swing: (pen, x, y, t) => {
    // Ropes and seat share this offset and so stay joined, while the posts and the beam leave it
    // out and stand still.
    const off = Math.round(Math.sin(t * 1.3) * 2);
    for (const post of [-3, 17]) fill(pen, x + post, y - 18, 2, 32, '#6c4c34');
    fill(pen, x - 4, y - 20, 24, 3, '#8c6844');
    for (const rope of [3, 12]) fill(pen, x + rope + off, y - 17, 1, 22, '#d8c8a0');
    fill(pen, x + 2 + off, y + 5, 12, 2, '#b08a5c');
  },
  chimney: (pen, x, y, t) => {
    fill(pen, x + 3, y - 4, 10, 18, '#94584a');
    for (const row of [0, 4, 8]) fill(pen, x + 3, y + row, 10, 1, '#6c3c34');
    fill(pen, x + 2, y - 6, 12, 3, '#b0705c');
    for (const at of [0, 1, 2]) {
      // A puff climbs up to 24 pixels and then starts over. Its alpha falls from 0.5 to 0.02 on
      // the way, so the jump back to the chimney is not noticed.
      const up = (t * 9 + at * 8 + x) % 24;
      fill(pen, x + 5 + Math.sin(up / 4) * 3, y - 9 - up, 5, 3, `rgba(220,216,210,${(0.5 - up / 50).toFixed(2)})`);
    }
  },
  parcel: (pen, x, y) => {
    fill(pen, x - 3, y + 9, 22, 3, '#8c6844');
    for (const leg of [-2, 15]) fill(pen, x + leg, y + 12, 3, 3, '#5c4028');
    fill(pen, x + 1, y - 2, 14, 11, '#b8925c');
    fill(pen, x + 1, y - 2, 14, 4, '#d8b47c');
    for (const string of [5, 10]) fill(pen, x + string, y - 2, 1, 11, '#f4ecd8');
    fill(pen, x + 1, y + 3, 14, 1, '#f4ecd8');
  },
  lamp: (pen, x, y, t) => {
    fill(pen, x + 7, y - 12, 2, 26, '#3c2c2c');
    fill(pen, x + 4, y - 22, 8, 10, '#ffd88a');
    fill(pen, x + 6, y - 20, 4, 6, '#fff6d8');
    fill(pen, x + 3, y - 24, 10, 2, '#3c2c2c');
    glow(pen, x + 8, y - 17, 54, '#ffb050', 0.45 + 0.03 * Math.sin(t * 9));
  },
  plant: (pen, x, y) => {
    fill(pen, x + 4, y + 7, 8, 7, '#b0603c');
    fill(pen, x + 3, y + 6, 10, 2, '#c87c50');
    fill(pen, x + 7, y - 8, 2, 14, '#5c4430');
    for (const [dx, dy] of [
      [1, -8],
      [9, -10],
      [2, -2],
      [9, -3],
      [5, -13],
    ] as const) {
      fill(pen, x + dx, y + dy, 6, 4, '#3c6c40');
      fill(pen, x + dx + 1, y + dy, 3, 1, '#7ca864');
    }
  },
  pot: (pen, x, y) => {
    fill(pen, x + 1, y, 14, 13, '#5c5c68');
    fill(pen, x, y - 2, 16, 3, '#8c8c98');
    fill(pen, x + 3, y - 2, 10, 2, '#c87c3c');
  },
  slate: (pen, x, y) => {
    fill(pen, x + 2, y - 2, 12, 14, '#4c4450');
    fill(pen, x + 3, y - 1, 10, 11, '#7c7484');
    for (const row of [2, 5, 8]) fill(pen, x + 5, y + row - 1, 6, 1, '#e4dcd0');
  },
  cat: (pen, x, y) => {
    fill(pen, x + 4, y + 6, 8, 6, '#3c3438');
    fill(pen, x + 2, y + 2, 6, 5, '#3c3438');
    fill(pen, x + 2, y, 2, 2, '#3c3438');
    fill(pen, x + 6, y, 2, 2, '#3c3438');
    fill(pen, x + 3, y + 4, 1, 1, '#f4d060');
    fill(pen, x + 6, y + 4, 1, 1, '#f4d060');
    fill(pen, x + 12, y + 3, 2, 7, '#3c3438');
  },
  scales: (pen, x, y) => {
    fill(pen, x + 7, y - 4, 2, 16, '#c8983c');
    fill(pen, x, y - 3, 16, 2, '#e0b858');
    fill(pen, x - 1, y + 3, 6, 2, '#c8983c');
    fill(pen, x + 11, y + 1, 6, 2, '#c8983c');
    fill(pen, x + 4, y + 12, 8, 2, '#8c6428');
  },
  cart: (pen, x, y) => {
    fill(pen, x, y, 16, 9, '#6c5c5c');
    fill(pen, x, y, 16, 2, '#94848c');
    fill(pen, x + 2, y + 9, 4, 4, '#2c262c');
    fill(pen, x + 10, y + 9, 4, 4, '#2c262c');
  },
  barrel: (pen, x, y) => {
    fill(pen, x + 3, y, 10, 13, '#8c6844');
    fill(pen, x + 3, y, 10, 3, '#b08a5c');
    fill(pen, x + 2, y + 5, 12, 1, '#4c4044');
    fill(pen, x + 2, y + 10, 12, 1, '#4c4044');
  },
  crystal: (pen, x, y) => {
    fill(pen, x + 5, y - 4, 6, 15, '#7a9cf0');
    fill(pen, x + 6, y - 6, 3, 4, '#c8dcff');
    fill(pen, x + 9, y, 2, 10, '#5470c0');
    fill(pen, x + 3, y + 11, 10, 3, '#4c4460');
  },
  shelf: (pen, x, y) => {
    fill(pen, x, y - 6, 16, 20, '#5c4030');
    for (const row of [-4, 2, 8]) {
      fill(pen, x + 1, y + row, 14, 4, '#2c1e18');
      for (const at of [2, 5, 8, 11])
        fill(pen, x + at, y + row, 2, 4, ['#c8603c', '#d8b85c', '#7c8c5c'][(at + row + 9) % 3]!);
    }
  },
  piano: (pen, x, y) => {
    fill(pen, x - 4, y - 4, 24, 14, '#1c1820');
    fill(pen, x - 4, y - 4, 24, 2, '#4c4450');
    fill(pen, x - 2, y + 6, 20, 3, '#f0ece0');
    for (let at = 0; at < 7; at++) fill(pen, x + at * 3 - 1, y + 6, 1, 2, '#1c1820');
  },
  statue: (pen, x, y) => {
    fill(pen, x + 2, y + 6, 12, 8, '#8c8c98');
    fill(pen, x + 5, y - 8, 6, 14, '#a8a8b4');
    fill(pen, x + 6, y - 13, 4, 5, '#b8b8c4');
    fill(pen, x + 10, y - 7, 6, 2, '#a8a8b4');
  },
  well: (pen, x, y) => {
    fill(pen, x, y + 3, 16, 11, '#8c847c');
    fill(pen, x + 2, y + 4, 12, 4, '#1c1a24');
    fill(pen, x + 1, y - 10, 2, 14, '#6c5040');
    fill(pen, x + 13, y - 10, 2, 14, '#6c5040');
    fill(pen, x - 1, y - 13, 18, 4, '#94603f');
  },
};

/**
 * One view serves one field for its whole life, as the ground is built from the same field.
 * Another map needs another view.
 */
export class FieldView {
  t = 0;
  private readonly ground: Ground;
  /**
   * Never emptied. People use keys of three parts and creatures keys of two, so both kinds can
   * share the map.
   */
  private readonly cache = new Map<string, HTMLCanvasElement>();
  private readonly field: Field;
  /**
   * Made on the first dark frame and kept, since filling a large gradient on every frame would be
   * wasteful.
   */
  private veil: HTMLCanvasElement | undefined;
  /** How much of the map is seen. */
  private seen: readonly [w: number, h: number] = [LW, LH];

  constructor(field: Field) {
    this.field = field;
    this.ground = new Ground(field);
  }

  update(seconds: number): void {
    this.t += seconds;
  }

  /** The corner of what is seen. */
  camera(): readonly [x: number, y: number] {
    const { p, w, h } = this.field;
    // A map smaller than the view is centred, which gives a negative corner: size 200 in a view of
    // 320 gives -60. A larger one is held within its edges: size 640, view 320 and player at 100
    // would give -60, which becomes 0.
    const along = (at: number, size: number, shown: number) =>
      size <= shown ? (size - shown) / 2 : Math.max(0, Math.min(size - shown, at - shown / 2));
    const [across, down] = this.seen;
    // The view aims 8 pixels above the spot where the player stands. Whole numbers keep the ground
    // and the figures on the same pixel grid.
    return [Math.round(along(p.x, w * TS, across)), Math.round(along(p.y - 8, h * TS, down))];
  }

  /**
   * `make` runs only when the key is new. The canvas handed back is shared by everyone with that
   * key, so callers must not paint on it.
   */
  private kept(key: string, make: () => HTMLCanvasElement): HTMLCanvasElement {
    let picture = this.cache.get(key);
    if (!picture) this.cache.set(key, (picture = make()));
    return picture;
  }

  private person(
    pen: Pen,
    look: string,
    direction: Direction,
    frame: string,
    x: number,
    y: number,
    isLow = false,
  ): void {
    // Whatever `walker` is given has to be part of the key, or one figure would appear with
    // another one's picture.
    const picture = this.kept(`${look}:${direction}:${frame}`, () => walker(look, direction, frame).canvas());
    // The two translucent bars overlap in the middle, which makes a shadow that is darker at its
    // centre and has stepped corners.
    fill(pen, x - 7, y - 1, 14, 2, '#00000038');
    fill(pen, x - 5, y - 2, 10, 4, '#00000038');
    // The pen is shared by everything drawn later, so the alpha goes back to 1 right after the
    // picture.
    pen.globalAlpha = isLow ? 0.8 : 1;
    // The point x, y lies at the feet: a picture 40 high at y 100 spans 61 to 101. A sneaking
    // figure sinks 2 pixels more.
    pen.drawImage(picture, Math.round(x - picture.width / 2), Math.round(y - picture.height + 1 + (isLow ? 2 : 0)));
    pen.globalAlpha = 1;
  }

  draw(pen: Pen): void {
    const { field, ground } = this;
    const { width, height } = pen.canvas;
    // This has to come before `camera`, which would otherwise use the size of the previous frame,
    // or LW by LH on the first one.
    this.seen = [width, height];
    const [ox, oy] = this.camera();
    ground.follow();
    ground.fillBeyond(pen, ox, oy);
    // The ground's canvas is in map pixels with the map's corner at 0, 0, so shifting it by the
    // camera is enough.
    pen.drawImage(ground.canvas, -ox, -oy);
    // Cones go down before anyone who stands, so figures are drawn over them and not tinted by
    // them.
    for (const one of field.objs) if (one.type === 'enemy') this.cone(pen, field, one, ox, oy);
    this.standing(pen, ox, oy);
    this.marks(pen, ox, oy);
    // The veil comes after the marks and dims them too; the storm's tint then lies over
    // everything.
    this.darkness(pen, ox, oy);
    this.weather(pen, field);
  }

  /** Whoever stands farther down covers whoever stands behind. */
  private standing(pen: Pen, ox: number, oy: number): void {
    const { field, t } = this;
    const { p } = field;
    // The sort key is in map pixels. A tile object counts from 15 pixels below the top of its
    // tile, so a player at a smaller y is drawn behind it. A repair object counts from 4 and falls
    // behind sooner.
    const rows: { y: number; draw: () => void }[] = field.objs.map((object) => ({
      y: object.type === 'enemy' ? object.py : object.y * TS + (object.type === 'repair' ? 4 : 15),
      draw: () => this.object(pen, object, ox, oy),
    }));
    for (const one of field.followers) rows.push({ y: one.y, draw: () => this.follower(pen, one, ox, oy) });
    // A step lasts 7 units of `anim`: 0 to 6 is walk0, 7 to 13 is walk1, and after walk3 it starts
    // again. Standing still swaps two frames every 0.7 seconds.
    const frame = p.moving ? `walk${Math.floor(p.anim / 7) % 4}` : `idle${Math.floor(t / 0.7) % 2}`;
    const look = field.def.walker ?? lookNow(field.S, 'ciriel');
    // Half a sine wave: nothing at either end of the jump and 13 pixels at the middle. Only the
    // drawing is lifted; the sort key stays at `p.y`, so a jump does not change who covers whom.
    const lift = p.jump > 0 ? Math.sin((p.jump / JUMP) * Math.PI) * 13 : 0;
    rows.push({ y: p.y, draw: () => this.person(pen, look, p.dir, frame, p.x - ox, p.y - oy - lift, p.sneak) });
    // The sort is stable, so at equal y the order of adding decides: objects, then followers, then
    // the player on top.
    for (const { draw } of rows.sort((one, other) => one.y - other.y)) draw();
  }

  private follower(pen: Pen, { look, dir, frame, x, y }: Follower, ox: number, oy: number): void {
    this.person(pen, look, dir, frame, x - ox, y - oy);
  }

  private object(pen: Pen, object: FieldObject, ox: number, oy: number): void {
    const { field, t } = this;
    if (!field.visible(object)) {
      const [x, y] = [object.x * TS - ox, object.y * TS - oy];
      // An unseen fragile tile is painted over with the piece of ground one tile above it, so its
      // own patch of ground does not show. Other unseen objects are simply skipped.
      if (object.type === 'fragile')
        pen.drawImage(this.ground.canvas, (object.x + 0) * TS, (object.y - 1) * TS, TS, TS, x, y, TS, TS);
      return;
    }
    if (object.type === 'enemy') {
      this.enemy(pen, object, ox, oy);
      return;
    }
    const [x, y] = [object.x * TS - ox, object.y * TS - oy];
    if (object.type === 'trigger') return;
    if (object.type === 'npc') {
      const { look = 'thug', name = '' } = object;
      const prop = props[look];
      if (prop) prop(pen, x, y, t);
      else if (animals.has(look)) this.creature(pen, look, x + 8, y + 14, Math.floor(t / 0.8) % 2, true);
      else {
        // If `stranger` knows the name, the name itself is used as the look; otherwise the general
        // look is worn.
        const worn = stranger(name) ? name : look;
        // Adding the column puts npcs in neighbouring columns on opposite idle frames, so a row of
        // people does not breathe in step.
        this.person(pen, worn, this.turnTo(object), `idle${Math.floor(t / 0.8 + object.x) % 2}`, x + 8, y + 14);
      }
      return;
    }
    // A finished repair shows a steady light. This must stay ahead of the lookup in `things`,
    // whose entry draws the blinking lamp.
    if (object.type === 'repair' && field.mem().taken.includes(object.id)) {
      fill(pen, x + 4, y - 9, 8, 8, '#ffd880');
      fill(pen, x + 7, y - 1, 2, 7, '#5c4434');
      fill(pen, x + 1, y - 12, 14, 14, '#ffd88033');
      return;
    }
    // A type with no entry draws nothing.
    things[object.type]?.(pen, x, y, object, t);
  }

  /** Those one speaks to look at one. */
  private turnTo({ x, y, face = 'down' }: FieldObject): Direction {
    const { p } = this.field;
    // Measured from the npc's feet, which are 8 across and 14 down in the tile, just where
    // `object` draws them.
    const [dx, dy] = [p.x - x * TS - 8, p.y - y * TS - 14];
    // Beyond 30 pixels the npc keeps its own direction. Nearer, an offset of -20, 5 is about 20.6
    // away, rounds to two quarter turns and gives 'left'.
    if (Math.hypot(dx, dy) > 30) return face;
    return facing(Math.atan2(dy, dx));
  }

  private enemy(pen: Pen, { look = 'guard', px, py, angle, anim, mode }: FieldObject, ox: number, oy: number): void {
    const [x, y] = [px - ox, py - oy];
    // Despite its name this is a frame number from 0 to 3. Beasts have two frames here, so they
    // take it modulo 2.
    const isWalking = Math.floor(anim * 6) % 4;
    if (animals.has(look)) {
      this.creature(pen, look, x, y, isWalking % 2, Math.cos(angle) > 0);
    } else
      this.person(pen, look, facing(angle), mode === 'look' || mode === 'alert' ? 'idle0' : `walk${isWalking}`, x, y);
    if (mode === 'patrol') return;
    // Two bars make an exclamation mark over the head: yellow for 'look', red for every other mode
    // except 'patrol', which has returned already.
    fill(pen, x - 1, y - 36, 3, 6, mode === 'look' ? '#f4d060' : '#ff4c34');
    fill(pen, x - 1, y - 28, 3, 2, mode === 'look' ? '#f4d060' : '#ff4c34');
  }

  private creature(pen: Pen, look: string, x: number, y: number, step: number, isRight: boolean): void {
    const picture = this.kept(`${look}:${step}`, () => beast(look, `idle${step}`).canvas());
    pen.save();
    // The move has to come before the scaling, so that a negative width mirrors the beast about
    // its own middle and not about the canvas edge.
    pen.translate(Math.round(x), Math.round(y));
    pen.scale(isRight ? 0.6 : -0.6, 0.6);
    pen.drawImage(picture, -picture.width / 2, -picture.height + 2);
    pen.restore();
  }

  /** Where somebody sees. */
  cone(pen: Pen, field: Field, enemy: FieldObject, ox: number, oy: number): void {
    // Sight starts 8 pixels above the feet.
    const [x, y] = [enemy.px, enemy.py - 8];
    pen.beginPath();
    pen.moveTo(x - ox, y - oy);
    // Fifteen rays make fourteen slices, with ray 7 pointing straight ahead. Their ends, joined
    // up, give the cone its outline.
    for (let ray = 0; ray <= 14; ray++) {
      const angle = enemy.angle - SIGHT.half + (2 * SIGHT.half * ray) / 14;
      const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
      let far = 0;
      // Each ray feels its way forward in steps of 3 pixels until it meets a blocked tile or the
      // range. The cone can therefore reach a little way into a wall.
      while (far < SIGHT.range && !field.sightBlocked(Math.floor((x + dx * far) / TS), Math.floor((y + dy * far) / TS)))
        far += 3;
      pen.lineTo(x + dx * far - ox, y + dy * far - oy);
    }
    pen.closePath();
    const isAlarmed = enemy.mode === 'chase' || enemy.mode === 'alert';
    pen.fillStyle = isAlarmed ? 'rgba(230,60,40,0.35)' : 'rgba(240,200,80,0.25)';
    pen.fill();
  }

  /** What the sense has found, and the ring in which it spreads. */
  private marks(pen: Pen, ox: number, oy: number): void {
    const { field, t } = this;
    const { p, wave } = field;
    // The ring widens and fades with `wave`: at 0.35 its radius is 45.5 and its alpha 0.35, and at
    // 0.7 it is gone.
    if (wave < 0.7) {
      pen.strokeStyle = `rgba(140,230,215,${0.7 - wave})`;
      pen.lineWidth = 2;
      pen.beginPath();
      pen.arc(p.x - ox, p.y - 6 - oy, wave * 130, 0, 7);
      pen.stroke();
    }
    // The ring above does not depend on this timer; only the boxes around sensed objects do.
    if (field.senseShow <= 0) return;
    const { sensed } = field.mem();
    for (const { id, x, y } of field.objs) {
      if (!sensed[id]) continue;
      pen.strokeStyle = `rgba(150,240,220,${0.5 + 0.4 * Math.sin(t * 8)})`;
      pen.strokeRect(x * TS - ox + 1, y * TS - oy + 1, TS - 2, TS - 2);
    }
  }

  private darkness(pen: Pen, ox: number, oy: number): void {
    const { dark } = this.ground;
    if (!dark) return;
    const [w, h] = this.seen;
    // The first test also covers a veil that does not exist yet. Only the size is compared, so the
    // colour and strength are those of the moment it was made.
    if (this.veil?.width !== w * 2 || this.veil.height !== h * 2) {
      this.veil = document.createElement('canvas');
      // At twice the view each way, with the clear spot in the middle, the veil covers the screen
      // wherever in it the player stands. For a view 320 wide and a player at its left edge it
      // spans -320 to 320.
      this.veil.width = w * 2;
      this.veil.height = h * 2;
      const shade = this.veil.getContext('2d')!;
      // Fully clear within 46 pixels and at full strength from 150 outwards. Both stops share one
      // colour, so only the alpha changes between them.
      const gradient = shade.createRadialGradient(w, h, 46, w, h, 150);
      gradient.addColorStop(0, `rgba(${dark[1]},0)`);
      gradient.addColorStop(1, `rgba(${dark[1]},${dark[0]})`);
      shade.fillStyle = gradient;
      shade.fillRect(0, 0, w * 2, h * 2);
    }
    const { p } = this.field;
    pen.drawImage(this.veil, Math.round(p.x - ox - w), Math.round(p.y - 8 - oy - h));
  }

  weather(pen: Pen, field: Field): void {
    const { storm, sheltered } = field;
    const { t } = this;
    if (!storm) return;
    // The warning pulses between 0.02 and 0.18. Shelter leaves 40 percent, so a full blow falls
    // from 0.32 to 0.128.
    const strength = { calm: 0, warn: 0.1 + 0.08 * Math.sin(6 * t), blow: 0.32 }[storm.phase] * (sheltered ? 0.4 : 1);
    if (strength === 0) return;
    const [w, h] = this.seen;
    fill(pen, 0, 0, w, h, `rgba(255,120,40,${strength.toFixed(3)})`);
    if (storm.phase !== 'blow') return;
    pen.fillStyle = sheltered ? 'rgba(255,200,140,0.18)' : 'rgba(255,220,160,0.45)';
    // One streak for every 1920 pixels, so 40 in a view of 320 by 240. Places follow from the
    // index and the clock without chance; the extra 40 in the wrap lets streaks enter and leave
    // beyond the edges.
    for (let at = 0; at < (w * h) / 1920; at++)
      pen.fillRect(Math.floor(((53 * at + 420 * t) % (w + 40)) - 20), (37 * at) % h, 9, 1);
  }
}
