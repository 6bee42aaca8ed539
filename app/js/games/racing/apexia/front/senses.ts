/*
 * Turns game events into sound, shake, particles and short messages. Events enter through hear,
 * which handles the simple ones itself and passes hits and brushes to methods of their own. The
 * shake is shared: each reaction adds to what is there and caps it at 1, and nothing here lowers
 * it. Two remembered values, the last splash and the last broken object, keep repeated events from
 * repeating their effect.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { clamp, hexRgb } from '../core/math.ts';
import type { Debris, Piece } from '../drive/debris.ts';
import type { Game, GameEvent } from '../drive/game.ts';
import type { Vehicle } from '../drive/vehicle.ts';
import { WEATHER } from '../drive/weather.ts';
import { type BoardKind, plank } from '../scene/board.ts';
import { inst, speciesOf } from '../scene/skeleton.ts';
import type { Audio } from '../sound/audio.ts';
import type { Follower } from '../view/cameras.ts';
import type { Thrown } from '../view/car-drawing.ts';
import type { Effects } from '../view/effects.ts';
import type { Hud } from '../view/hud.ts';
import type { Prop, Tree } from '../world/records.ts';

interface Means {
  fx: Effects;
  audio: Audio;
  hud: Hud;
  follower: Follower;
  life: Lifetime;
}

/** What one hears, sees and feels of what happens to the car. */
export class Senses {
  /**
   * Set from outside. While it is undefined, a broken board still sounds and shakes, but throws no
   * planks.
   */
  debris: Debris | undefined;
  private readonly fx: Effects;
  private readonly audio: Audio;
  private readonly hud: Hud;
  private readonly follower: Follower;
  private readonly life: Lifetime;
  /**
   * So far in the past that the first splash shows its message whatever the clock says.
   */
  private splashedAt = -1e9;
  /** What was run over last: it breaks but once. */
  private broken: object | undefined;

  constructor({ fx, audio, hud, follower, life }: Means) {
    this.fx = fx;
    this.audio = audio;
    this.hud = hud;
    this.follower = follower;
    this.life = life;
  }

  hear(event: GameEvent, game: Game, isPlaying: boolean): void {
    const { fx, audio, hud } = this;
    if (event.t === 'shift') audio.play('shift');
    else if (event.t === 'car') audio.setEngineType(game.veh.spec.eng);
    else if (event.t === 'reset') this.follower.cut();
    else if (event.t === 'rewind') audio.play('rewind');
    else if (event.t === 'weather' && isPlaying && !event.instant)
      hud.toast(WEATHER[event.w]!.name, { dur: 2, col: '#cfe0ea' });
    else if (event.t === 'splash') {
      fx.splash(game.veh.x, 0.1, game.veh.z);
      audio.play('splash');
      const now = performance.now();
      if (now - this.splashedAt > 30000) hud.toast('Сыровато', { col: '#bfe0f4' });
      // Updated on each splash, shown or not, so the 30 seconds count from the latest one.
      // Splashes at 0, 20 and 40 seconds give a single message, at 0.
      this.splashedAt = now;
    } else if (event.t === 'land') {
      audio.play('thud', clamp(event.speed / 5, 0.2, 1));
      fx.shake = Math.min(1, fx.shake + event.speed * 0.08);
    } else if (event.t === 'lightning') {
      fx.bolts.push({ x: event.x, z: event.z, t: 0, seed: event.seed });
      // Thunder follows the flash at the speed of sound, 340 metres a second: from 680 metres it
      // comes after 2 seconds at a volume of about 0.94. The wait stops growing at 5 seconds,
      // reached at 1700 metres.
      this.life.after(Math.min(5000, (event.d / 340) * 1000), () =>
        audio.play('thunder', clamp(1.2 - event.d / 2600, 0.25, 1)),
      );
    } else if (event.t === 'hit') this.hit(event);
    else if (event.t === 'brush') this.onBrush(event, game);
  }

  private hit({ speed, slide, x, y, z, obj }: Extract<GameEvent, { t: 'hit' }>): void {
    const { fx, audio } = this;
    if (obj.src && 's' in obj.src && 'kind' in obj.src) this.shakeTree(obj.src as Tree, speed);
    // Sliding along something with little force into it counts as a scrape: a few sparks and no
    // blow or shake. A speed of 1 with a slide of 5 ends here.
    if (speed < 1.6 && slide > 3) {
      fx.scrapeK = 1;
      fx.sparks(x, y, z, 2);
      return;
    }
    // Above 3 it crunches, below it thuds, and the volume is full from 11 on.
    audio.play(speed > 3 ? 'crunch' : 'thud', clamp(speed / 11, 0.2, 1));
    if (speed > 4) fx.sparks(x, y, z, speed * 0.5);
    fx.shake = Math.min(1, fx.shake + speed * 0.06);
  }

  /** It trembles, and lets go of what was loose. */
  private shakeTree({ x, y, z, s, kind }: Tree, impact: number): void {
    if (impact < 1) return;
    // Scales the whole reaction, reaching its full strength at an impact of 12. An impact of 6
    // gives k = 0.5, hence 25 leaves and a push of 0.38.
    const k = Math.min(1, impact / 12);
    const sp = speciesOf(kind);
    const { H, Wd } = inst(x, z, s, sp);
    this.fx.push = { x, z, r: 0.7 * Wd + 2, k: 0.18 + 0.4 * k };
    this.fx.leafBurst(x, y + 0.62 * H, z, Math.round(10 + 30 * k), hexRgb(sp.col), 0.7 * Wd, 0, 0, 0.4);
    this.audio.play('rustle', 0.5 + k);
  }

  /** Leaves fly from a hedge, and boards from a fence. */
  onBrush({ obj, x, z }: Extract<GameEvent, { t: 'brush' }>, { veh }: Game): void {
    const plant = obj.src as {
      type?: string;
      kind?: string;
      y?: number;
      h?: number;
      w?: number;
      len?: number;
      seed?: number;
      x: number;
      z: number;
      yaw: number;
    };
    const sp = Math.min(1, veh.speed / 25);
    // A seed tells growing things from built ones. What has none breaks once and is done; what has
    // one goes on to the leaves below.
    if (plant.seed === undefined) {
      // Compared by identity, and only with the last object broken. A touch slower than 2.5
      // returns before it is remembered, so the same object can still break at a faster one.
      if (this.broken === plant || veh.speed < 2.5) return;
      this.broken = plant;
      this.fx.debris(plant as never, veh);
      if (plant.type === 'board') this.planks(plant as Prop, veh);
      this.audio.play('knock', 0.4 + sp);
      this.fx.shake = Math.min(1, this.fx.shake + 0.1 + 0.1 * sp);
      return;
    }
    // Thins out repeated brushes. The chance of a reaction grows with speed from about 0.3 to 0.6:
    // at 12.5, sp is 0.5 and the chance 0.45. Below a speed of 0.75 nothing stirs.
    if (sp < 0.03 || Math.random() > 0.3 + sp * 0.3) return;
    const wide = plant.w ?? 1.5;
    this.fx.leafBurst(
      x,
      (plant.y ?? veh.y) + 0.45 * (plant.h ?? 1.5),
      z,
      Math.round(4 + 12 * sp),
      [0.42, 0.52, 0.26],
      Math.min(2.5, 0.6 * wide),
      veh.vx,
      veh.vz,
      1 + 2.5 * sp,
    );
    this.fx.push = {
      x: plant.x,
      z: plant.z,
      r: Math.max(2, 0.8 * (plant.type === 'hedge' ? (plant.len ?? 3) : wide) + 1),
      k: 0.25 + 0.35 * sp,
    };
    this.audio.play('rustle', 0.2 + 0.4 * sp);
    this.fx.shake = Math.min(1, this.fx.shake + 0.01 + 0.02 * sp);
  }
  private planks({ sign = '', x, y, z, yaw }: Prop, veh: Vehicle): void {
    const kind = sign.slice(0, 2) as BoardKind;
    // Six boards in two columns and three rows: k chooses the side by being odd or even and the
    // height by its half. Board 3 sits at 0.62 across and 0.72 + 0.5 = 1.22 up.
    const pieces = [0, 1, 2, 3, 4, 5].map((k): Piece => {
      const look: Thrown = { batch: plank(kind, k), paint: [1, 1, 1] };
      return { look, at: [k % 2 ? 0.62 : -0.62, 0.72 + Math.floor(k / 2) * 0.5, 0], h: [0.55, 0.195, 0.03], m: 9 };
    });
    this.debris?.spawnBoard(pieces, x, y, z, yaw, veh, veh.spec.mass);
  }
}
