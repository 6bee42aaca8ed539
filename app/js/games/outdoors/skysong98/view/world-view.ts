/*
 * Draws a place of the tale with everybody in it, and keeps the camera and the clock that the
 * drawing shares. Each frame look() has to come first: it chooses or cuts the scenery, moves the
 * camera and advances the time. draw() then lays the back, the figures sorted by depth, the front
 * paper, and last the sky, hush and signs that belong on top. SongView uses the same look, back,
 * actor and front steps to compose its own picture.
 */
import { foes, isHole, maps, people, type Thing } from '../rules/data.ts';
import type { Tale } from '../rules/tale.ts';
import { Brush, type Pen } from './brush.ts';
import { type FoeShape, paintFoe } from './foes.ts';
import { type Acting, type Mood, type PersonLook, type PoseName, paintGoose, paintPerson } from './people.ts';
import { type PropName, props } from './props.ts';
import { band, drawCloud, picture, Scenery } from './scenery.ts';

const looks = people as unknown as Readonly<Record<string, PersonLook>>;

/** Anybody of the tale, by his id. */
export function paintSomebody(pen: Pen, who: string, acting: Acting): void {
  // Geese have a painter of their own, and people without a `kind` get the ordinary one. An
  // unknown id or another kind draws nothing and raises no error.
  if (people[who]?.kind === 'goose') paintGoose(pen, acting);
  else if (people[who] && !people[who].kind) paintPerson(pen, looks[who]!, acting);
}

export const paintFoeOf = (pen: Pen, id: string, acting: Parameters<typeof paintFoe>[2]): void =>
  paintFoe(pen, foes[id]!.shape as FoeShape, acting);

export interface Actor {
  who: string;
  x: number;
  y?: number;
  pose: string;
  mood: string;
  mouth?: number;
  flip?: number;
}

interface Drawn {
  y: number;
  draw(): void;
}

/** Draws a place of the tale and whoever is there. */
export class WorldView {
  camera = 0;
  time = 0;
  private scenery: Scenery | undefined;
  private scale = 1;
  /** Papers that have been cut already; a few are enough. */
  private readonly cut = new Map<string, Scenery>();

  setScale(scale: number): void {
    // Papers are cut in the picture's own pixels: then they are laid down without being stretched.
    const wanted = Math.min(1.7, Math.max(0.4, scale));
    // Tiny changes are ignored, because a new scale throws away each cut map. Afterwards `scenery`
    // is undefined, so look() has to run again before anything is drawn.
    if (Math.abs(wanted - this.scale) < 0.004) return;
    this.scale = wanted;
    this.cut.clear();
    this.scenery = undefined;
  }

  /** Brings a map before the eye; `x` is what the camera looks at. */
  look(mapId: string, x: number, seconds: number, isJump = false): void {
    const map = maps[mapId]!;
    if (this.scenery?.map !== map) {
      let scenery = this.cut.get(mapId);
      if (!scenery) {
        // A Map keeps its keys in order of insertion, so this drops the one cut longest ago, even
        // if it was shown recently. At most two sceneries are held at a time.
        if (this.cut.size > 1) this.cut.delete(this.cut.keys().next().value!);
        this.cut.set(mapId, (scenery = new Scenery(map, this.scale)));
      }
      this.scenery = scenery;
      // On a new map the camera goes straight to its place; sliding there from the old map's
      // position would mean nothing.
      isJump = true;
    }
    // Keeps the picture within the map. At a width of 2400, x = 300 gives 0 and x = 2300 gives
    // 1440. A map narrower than the picture also stays at 0.
    const wanted = Math.max(0, Math.min(map.width - picture.width, x - picture.width / 2));
    // Closes a part of the gap in each frame, about 7 percent at 60 frames a second. The cap at 1
    // keeps a frame longer than a quarter second from overshooting.
    this.camera += (wanted - this.camera) * (isJump ? 1 : Math.min(1, seconds * 4));
    this.time += seconds;
  }

  /**
   * Turns map units into picture units. `y` is a depth from 0 at the back to 1 in front: 0 stands
   * at 440 with scale 0.86, 1 at 558 with scale 1.06.
   */
  private placeOf(x: number, y: number): { x: number; y: number; scale: number } {
    return { x: x - this.camera, y: band.top + y * band.height, scale: 0.86 + 0.2 * y };
  }

  drawBack(pen: Pen): void {
    this.scenery!.drawBehind(pen, this.camera, this.time);
  }

  drawFront(pen: Pen): void {
    this.scenery!.drawFront(pen, this.camera);
  }

  /**
   * Works out the place now but paints later, so that draw() can sort by `y` first. The painter is
   * called with the pen's origin at the feet, on top of a soft shadow. Whoever is more than 260
   * outside the picture is skipped.
   */
  private stand(pen: Pen, x: number, y: number, draw: () => void, width = 34): Drawn {
    const place = this.placeOf(x, y);
    return {
      y,
      draw: () => {
        if (place.x < -260 || place.x > picture.width + 260) return;
        pen.save();
        pen.translate(place.x, place.y);
        pen.scale(place.scale, place.scale);
        pen.fillStyle = 'rgba(44,22,50,0.24)';
        pen.beginPath();
        pen.ellipse(4, 0, width, width * 0.24, 0, 0, 7);
        pen.fill();
        draw();
        pen.restore();
      },
    };
  }

  actor(pen: Pen, { who, x, y = 0.4, pose, mood, mouth, flip = 1 }: Actor): Drawn {
    // The position shifts each figure's clock, so that people standing side by side don't move in
    // step.
    const phase = x * 0.013;
    const acting = {
      pose: pose as PoseName,
      mood: mood as Mood,
      time: this.time + phase,
      flip,
      ...(mouth !== undefined && { mouth }),
    };
    return this.stand(pen, x, y, () => paintSomebody(pen, who, acting));
  }

  draw(pen: Pen, tale: Tale, hero: { flip: number; isWalking: boolean }, near: Thing | undefined): void {
    const { state } = tale;
    this.drawBack(pen);
    const drawn: Drawn[] = [
      this.actor(pen, {
        who: 'usta',
        x: state.x,
        y: state.y,
        pose: hero.isWalking ? 'walk' : 'rest',
        mood: 'calm',
        flip: hero.flip,
      }),
    ];
    for (const thing of tale.things) drawn.push(...this.thing(pen, thing, tale));
    // Smaller `y` is further back and has to be painted first. The sort is stable and the hero was
    // put in first, so at equal depth he is behind the others.
    drawn.sort((a, b) => a.y - b.y);
    for (const one of drawn) one.draw();
    this.drawFront(pen);
    if (tale.holds('home') || state.map === 'doroga') this.drawLowSky(pen, state.map === 'doroga' ? 0 : 46);
    if (tale.isMute) this.drawHush(pen);
    for (const thing of tale.things)
      if (thing.kind === 'foe' || (thing.foe && thing.kind !== 'guest')) this.drawSigh(pen, thing);
    if (near) this.drawMark(pen, near);
  }

  /**
   * Yields at most one figure. Walls and exits without a foe give nothing, and a prop that has a
   * foe is drawn as that foe, because that branch is asked first.
   */
  private *thing(pen: Pen, thing: Thing, tale: Tale): Generator<Drawn> {
    const { kind, x, y, who, foe, id, prop } = thing;
    if (kind === 'person') {
      // Whoever stands beside somebody looks at him.
      const side = Math.abs(tale.state.x - x) < 260 ? (tale.state.x < x ? -1 : 1) : thing.flip ? -1 : 1;
      yield this.actor(pen, { who: who!, x, y, pose: who === 'takt' ? 'conduct' : 'rest', mood: 'calm', flip: side });
    } else if (kind === 'guest') {
      const acting = { time: this.time + x, mouth: 0, loud: 0, isCalm: Math.floor(x) % 3 > 0 };
      const draw = () => {
        pen.translate(0, -Math.abs(Math.sin(this.time * 2.6 + x)) * 7);
        pen.scale(0.44, 0.44);
        paintFoeOf(pen, foe!, acting);
      };
      yield this.stand(pen, x, y, draw, 26);
    } else if (kind === 'foe' || foe) {
      const acting = { time: this.time + x * 0.01, mouth: 0, loud: 0.1 };
      const size = ['fish', 'hum', 'sky'].includes(foes[foe ?? id]!.shape) ? 0.86 : 0.78;
      yield this.stand(pen, x, y, () => (pen.scale(size, size), paintFoeOf(pen, foe ?? id, acting)), 56);
    } else if (kind === 'prop')
      yield this.stand(pen, x, y, () => props[prop as PropName](new Brush(pen), { n: 300 }), 10);
  }

  /** Little notes over whoever wants to be heard. */
  private drawSigh(pen: Pen, { x, y }: Thing): void {
    const place = this.placeOf(x, y);
    const brush = new Brush(pen, 1.6);
    for (let at = 0; at < 3; at++) {
      // Three notes share a cycle of 2.5 seconds, a third apart. Each rises 60 units while it
      // fades: at 0.5 it is half transparent and 30 above its start.
      const share = (this.time * 0.4 + at / 3) % 1;
      pen.globalAlpha = 1 - share;
      const [left, top] = [place.x + Math.sin(share * 6 + at) * 22 + at * 18 - 18, place.y - 190 - share * 60];
      brush.oval('#ffe08a', left, top, 6, 5);
      brush.stroke('#2c1a30', 2, [
        [left + 5, top],
        [left + 6, top - 17],
      ]);
    }
    pen.globalAlpha = 1;
  }

  private drawMark(pen: Pen, thing: Thing): void {
    const place = this.placeOf(thing.x, thing.y);
    const name = thing.who ? people[thing.who]!.name : (thing.label ?? foes[thing.id]?.name ?? '');
    pen.font = 'bold 16px "Trebuchet MS", "Liberation Sans", sans-serif';
    pen.textAlign = 'center';
    const lines =
      name.length > 34 ? [name.slice(0, name.indexOf(' ', 26)), name.slice(name.indexOf(' ', 26) + 1)] : [name];
    const width = Math.max(...lines.map((line) => pen.measureText(line).width)) + 30;
    // The label stays at least 6 units inside both sides, even when its owner is at the edge. The
    // little tail follows the label, not the owner.
    const x = Math.max(width / 2 + 6, Math.min(picture.width - width / 2 - 6, place.x));
    const top = Math.max(
      14,
      place.y -
        (thing.kind === 'exit' || thing.kind === 'guest' ? 150 : 262) -
        lines.length * 10 +
        Math.sin(this.time * 4) * 3,
    );
    const brush = new Brush(pen, 2.4);
    brush.box('#fff6e0', x - width / 2, top, width, 12 + lines.length * 20, 2.4, 9);
    brush.poly(
      '#fff6e0',
      [
        [x - 8, top + 11 + lines.length * 20],
        [x + 8, top + 11 + lines.length * 20],
        [x, top + 24 + lines.length * 20],
      ],
      0,
    );
    pen.fillStyle = '#2c1a30';
    lines.forEach((line, at) => {
      pen.fillText(line, x, top + 22 + at * 20);
    });
  }

  /** The sky has come down, and rests on whatever there is. */
  private drawLowSky(pen: Pen, low: number): void {
    const brush = new Brush(pen, 0);
    for (let cloud = 0; cloud < 7; cloud++) {
      // The row slides at a quarter of the camera's speed and wraps after 170, the distance
      // between two clouds, so seven of them are enough for the whole width.
      const x = cloud * 170 - 120 + Math.sin(this.time * 0.3 + cloud) * 14 - ((this.camera * 0.25) % 170);
      drawCloud(brush, x, 34 + low + (cloud % 2) * 22 + Math.sin(this.time * 0.6 + cloud * 2) * 4, 1.35, '#9ab4d8');
    }
    pen.fillStyle = '#9ab4d8';
    pen.fillRect(0, 0, picture.width, 56 + low);
  }

  /** Where nothing sounds, the edges of the picture are wool. */
  private drawHush(pen: Pen): void {
    // Clear within 260 units of the centre, then thicker up to 0.72 at 620, so the middle of the
    // scene stays visible.
    const wool = pen.createRadialGradient(480, 320, 260, 480, 320, 620);
    wool.addColorStop(0, 'rgba(220,236,236,0)');
    wool.addColorStop(1, 'rgba(220,236,236,0.72)');
    pen.fillStyle = wool;
    pen.fillRect(0, 0, picture.width, picture.height);
  }
}
