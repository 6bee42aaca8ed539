/*
 * Turns the pursuit of the walking statue into a drive: the statue holds a distance ahead in
 * gavel.z, and the player has to bring it down to NEAR and then hit him with the beacon. Each
 * step() moves him, lets him drop wrecks and slides those wrecks towards the car; a collision goes
 * through bump(), which gives him back some of the distance. Losing needs the gap to grow past 72,
 * and restart() begins again with a shorter one. A good throw ends in win(), which plays a scene
 * and then turns the same drive into an ordinary trip to the lawn.
 */
import { Drive, enterDrive, type OnRoad } from '../kit/drive/drive.ts';
import type { Place } from '../kit/drive/road.ts';
import type { Tool } from '../kit/drive/tools.ts';
import type { Buf } from '../kit/paint/buffer.ts';
import { font } from '../kit/paint/font.ts';
import { C } from '../kit/paint/palette.ts';
import { clamp, rectFill } from '../kit/paint/tools.ts';
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/**
 * Once dropped, a wreck keeps its lane and x, and only its z shrinks. The color becomes the
 * variant of the rear-view car sprite.
 */
interface Wreck extends OnRoad {
  color: string;
}

/** Farther than this, the elastic is too short. */
export const NEAR = 17;
const sayAt = { x: 160, y: 24 };
const colours = ['red', 'blue', 'green', 'gold', 'plum', 'cream'] as const;

/** Six metres of stone walk up the highway, and leave behind what was parked there. */
export class GaveltonChase extends Drive {
  /**
   * z is the distance ahead of the car; lane is where he is heading (-1, 0 or 1), while x trails
   * after it smoothly. laneT and stampT are seconds left until the next change of lane and the
   * next stamp.
   */
  readonly gavel = { z: 42, lane: 0, x: 0, laneT: 3, stampT: 7 };
  wrecks: Wreck[] = [];
  private wreckT = 1.5;

  constructor(g: Game) {
    super(g, 'gavel');
    this.music = 'gavelchase';
  }

  override get tools(): readonly Tool[] {
    return ['steer', 'gun', 'horn', 'megaphone', 'beacon', 'exit'];
  }

  override *begin(): Script {
    // The talk belongs to the first attempt; after a failure the drive starts without it.
    if (this.tries) return;
    yield* lines`
      plimb: Вон он! Идёт по разметке! Какой воспитанный!
      drovik: Подъеду ближе, а ты кинешь маяк. Между лопаток. Он справа, под мегафоном.
      plimb: Он на резинке! Если промахнусь, вернётся! Как ты!
    `(this.g, sayAt);
  }

  protected override readonly patience = 2;

  protected override get refusal(): string {
    return 'Нельзя! Мы его почти догнали! Он сам нас ждёт, просто идёт!';
  }

  // ── The road ──

  protected override step(seconds: number): void {
    if (this.kind !== 'gavel') return;
    this.spawnT = 2; // Nobody else drives here: everybody has seen who walks in front.
    const { gavel, g } = this;
    // Failed attempts make the chase milder, up to the third: the statue is caught up with faster,
    // while lane changes, wrecks and stamps come less often.
    const ease = Math.min(3, this.tries);
    // The gap drifts towards 13, closing slowly and opening faster if it is ever below that. On
    // the first attempt it closes by 1.1 a second, so going from 42 to 17 takes about 23 seconds
    // without a bump; with ease at 3 the rate is 2.15.
    gavel.z += clamp(13 - gavel.z, -(1.1 + ease * 0.35) * seconds, 3 * seconds);
    gavel.laneT -= seconds;
    if (gavel.laneT <= 0) {
      gavel.laneT = 3.4 + ease * 0.8;
      // In an outer lane, a step outwards is clamped away, so he may well stay where he is.
      gavel.lane = clamp(gavel.lane + g.rng.pick([-1, 1]), -1, 1);
    }
    gavel.x += clamp(gavel.lane - gavel.x, -0.8 * seconds, 0.8 * seconds);
    this.wreckT -= seconds;
    if (this.wreckT <= 0) {
      this.wreckT = 0.8 + g.rng.next() * 0.9 + ease * 0.4;
      // Six times in ten the wreck lies in the lane nearest to where he really is, not the one he
      // is heading for; otherwise the lane is random.
      this.leaveBehind([g.rng.next() < 0.6 ? Math.round(gavel.x) : g.rng.int(3) - 1]);
    }
    gavel.stampT -= seconds;
    // The timer goes on falling below zero while he is within 20, so a stamp that is overdue comes
    // as soon as the gap is wider than that again.
    if (gavel.stampT <= 0 && gavel.z > 20) {
      // He stamps, and one lane is left.
      gavel.stampT = 6 + g.rng.next() * 3 + ease * 1.5;
      // Holds the next single wreck back for at least 1.5 seconds, so that it does not land right
      // behind the pair and close the free lane.
      this.wreckT = Math.max(this.wreckT, 1.5);
      const free = g.rng.int(3) - 1;
      this.leaveBehind([-1, 0, 1].filter((lane) => lane !== free));
      g.sfx('thump');
      g.fx.shake = 0.5;
    }
    for (const wreck of this.wrecks) {
      wreck.z -= this.speed * seconds;
      if (Math.abs(wreck.z) > 1 || Math.abs(wreck.x - this.x) > 0.55) continue;
      // Puts a wreck that was hit beyond the -6 limit, so the filter below removes it in this same
      // step and it cannot bump the car twice.
      wreck.z = -9;
      this.bump();
    }
    this.wrecks = this.wrecks.filter(({ z }) => z > -6);
    if (gavel.z > 72)
      this.lose('plimb: Ушёл за холм! Видно только кудри!', 'drovik: Он устанет. Мрамор тяжёлый. Ещё раз.');
    else if (gavel.z <= NEAR && this.tool !== 'beacon') this.remind(seconds);
  }

  private leaveBehind(lanes: readonly number[]): void {
    const { g, gavel } = this;
    // Wrecks start one unit nearer than the statue, so they appear at his heels.
    for (const lane of lanes) this.wrecks.push({ lane, x: lane, z: gavel.z - 1, color: g.rng.pick(colours) });
    g.sfx('crunch');
    g.fx.shake = Math.max(g.fx.shake, 0.2);
  }

  protected override readonly reminder = 'Уже близко! Бери маяк! Он справа, мигает!';

  protected override bump(): void {
    super.bump();
    // What a bump gives back shrinks with the attempts: 6 at first, then 4.5, then 3, and 2 from
    // the third failure on.
    this.gavel.z += 6 - Math.min(4, this.tries * 1.5);
  }

  protected override restart(): void {
    super.restart();
    this.wrecks = [];
    // Starts 8 nearer than the first attempt did. The object is changed in place, since the field
    // itself is readonly.
    Object.assign(this.gavel, { z: 34, lane: 0, x: 0, laneT: 3, stampT: 7 });
  }

  // ── What one can do ──

  /** Where his feet are, and how large he is. */
  gavelScreen(): Place {
    const { x, y, s } = this.carScreen(this.gavel);
    return { x, y, s: s * 1.5 };
  }

  gavelBox(): { x0: number; x1: number; y0: number; y1: number } {
    const { x, y, s } = this.gavelScreen();
    // The feet are at the bottom edge. With s = 0.5 and the feet at 160, 120 the box runs from 147
    // to 173 across and from 53 to 120 down.
    return { x0: x - 26 * s, x1: x + 26 * s, y0: y - 134 * s, y1: y };
  }

  protected override useTool(x: number, y: number): boolean {
    if (this.tool !== 'beacon') return false;
    this.throwBeacon(x, y);
    return true;
  }

  throwBeacon(x: number, y: number): void {
    const { g } = this;
    // Without a beacon in the pocket nothing is thrown, and the hand goes back to the wheel.
    if (!g.has('beacon')) {
      this.tool = 'steer';
      return;
    }
    const { x0, x1, y0, y1 } = this.gavelBox();
    g.sfx('whoosh');
    // Aim is judged before distance, with four pixels of mercy on each side. Neither kind of
    // failure takes the beacon away; only win() drops it.
    if (x < x0 - 4 || x > x1 + 4 || y < y0 - 4 || y > y1 + 4)
      g.say('plimb', 'Мимо! Вернулся на резиночке! Он меня любит!', sayAt);
    else if (this.gavel.z > NEAR) g.say('plimb', 'Далеко! Резинка кончилась! Подъедь!', sayAt);
    else this.win();
  }

  override win(): void {
    if (this.won) return;
    // Set before the scene starts, so a second hit during the talk finds won and returns.
    Object.assign(this, { won: true, paused: true });
    const { g } = this;
    g.drop('beacon');
    // Turns the first row of targets() to the statue, which is what makes the finale possible from
    // the console.
    g.flags.beaconOn = true;
    g.sfx('clang');
    const scene = function* (this: GaveltonChase): Script {
      yield g.say('plimb', 'Попал! Между лопаток! Мигает! Ему идёт!', sayAt);
      yield g.say(null, 'КОМАР? В АПРЕЛЕ? И ЭТО СТРАНА?!', {
        key: 'gavelfar',
        color: g.colorOf('gavelton'),
        x: 160,
        y: 40,
      });
      yield this.say('Пусть чешется. Теперь у него есть адрес. Назад, к кнопке.');
      // Leaving the 'gavel' kind switches off his steps, his distance bar and the replies to gun
      // and megaphone, while won keeps him in the picture.
      Object.assign(this, { tool: 'steer', wrecks: [], kind: 'travel', dest: 'lawn', left: 2, paused: false });
    };
    g.run(scene.call(this), { name: 'gavelwin' });
  }

  override shoot(): void {
    const { g } = this;
    g.sfx('gun');
    g.fx.flash = 0.25;
    if (this.kind !== 'gavel') return;
    this.say(
      g.count('gavelshot') % 2
        ? 'Отскочила. Мрамор даже не обернулся.'
        : 'Револьвер против шести метров камня. Как комар против лекции.',
    );
  }

  override megaphone(): void {
    const { g } = this;
    g.sfx('megaphone');
    if (this.kind !== 'gavel') return;
    const scene = function* (this: GaveltonChase): Script {
      yield this.say('Гражданин памятник! Прижмитесь к обочине!');
      yield g.say(null, 'ОБОЧИНА СЛИШКОМ УЗКА ДЛЯ ИСТОРИИ!', {
        key: 'gavelfar',
        color: g.colorOf('gavelton'),
        x: 160,
        y: 40,
      });
    };
    g.run(scene.call(this), { name: 'megaphone' });
  }

  override autoplay(): void {
    if (this.paused || this.done || this.g.busy) return;
    const ahead = this.wrecks.filter(({ z }) => z > -2 && z < 14);
    super.autoplay();
    // Comes after the inherited autoplay, so dodging has the last word: from lane 1 it steers by
    // -1, from the others by 1.
    if (ahead.some(({ x }) => Math.abs(x - this.lane) < 0.6)) this.steer(this.lane > 0 ? -1 : 1);
    if (this.kind !== 'gavel' || this.gavel.z > NEAR) return;
    const { x, y, s } = this.gavelScreen();
    this.tool = 'beacon';
    // Aims 80 of his 134 units above the feet, well inside gavelBox(), and only within NEAR, so
    // this throw lands.
    this.throwBeacon(x, y - 80 * s);
  }

  // ── Pictures ──

  override objects(frame: Buf): { z: number; draw(): void }[] {
    const { art } = this.g;
    const objects = [
      ...super.objects(frame),
      ...this.wrecks.map((wreck) => ({
        z: wreck.z,
        // The place on the screen is worked out when drawing, not when the list is made; z is
        // handed along for the depth of the picture.
        draw: () => {
          const { x, y, s } = this.carScreen(wreck);
          art.spr(frame, 'carRear', { v: wreck.color, frame: 1 }, s, x, y);
        },
      })),
    ];
    if (this.kind !== 'gavel' && !this.won) return objects;
    return [
      ...objects,
      {
        z: this.gavel.z,
        draw: () => {
          const { x, y, s } = this.gavelScreen();
          const v = this.g.flags.beaconOn ? 'beacon' : '';
          art.spr(
            frame,
            'gavelton',
            { dir: 'n', walk: (0.8 * this.t) % 1, v, anim: Math.floor(this.t * 4) % 2 },
            s,
            x,
            y,
          );
        },
      },
    ];
  }

  override drawTools(frame: Buf, game: Game): void {
    super.drawTools(frame, game);
    if (this.kind !== 'gavel') return;
    // The bar is full at 13 and empty from 57 on. At the opening distance of 42 it shows 20 of 60
    // pixels; at 17 it shows 55 and turns green, the sign that the throw will reach.
    const near = clamp(1 - (this.gavel.z - 13) / 44, 0, 1);
    const label = 'Статуя:';
    const left = 8 + font.measure(label);
    font.draw(frame, label, 4, 4, C.grey[5]);
    rectFill(frame, left, 6, 60, 5, C.grey[1]);
    rectFill(frame, left, 6, Math.round(60 * near), 5, this.gavel.z <= NEAR ? C.green[4] : C.orange[3]);
  }
}

export const statueChase = (g: Game): Script => enterDrive(g, () => new GaveltonChase(g));
