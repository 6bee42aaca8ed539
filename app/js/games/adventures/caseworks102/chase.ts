/*
 * Runs a car chase that is won by shooting a toy car sideways into an open manhole. shoot() tests
 * the hit and push() changes the lane and starts a skid; in the steps that follow, stepRats()
 * slides the car over and stepManholes() calls win() if a manhole passes under it during that
 * skid. Distance is the other half: target shrinks with time and grows with each bump, rat.z
 * follows it, and beyond lostAt the try is lost. Lost tries make many of the numbers kinder. The
 * base class Drive supplies the player's own car and the rest of the road.
 */
import { flat } from '../kit/cast/figure.ts';
import { Drive, enterDrive, type OnRoad } from '../kit/drive/drive.ts';
import type { Place } from '../kit/drive/road.ts';
import type { Buf } from '../kit/paint/buffer.ts';
import { font } from '../kit/paint/font.ts';
import { C } from '../kit/paint/palette.ts';
import { clamp, rectFill } from '../kit/paint/tools.ts';
import type { Costume, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';

/** Somebody works down there, or did. */
export const manhole: Costume = {
  h: 16,
  shadow: 0,
  // The rim is 22 wide to each side and the dark hole 18, drawn after it, so a ring of 4 is left;
  // the cover lies to the right and a cone stands to the left.
  draw(pen) {
    pen.part(pen.ell(0, -4, 22, 5), C.grey, { b: 0 });
    pen.part(pen.ell(0, -4, 18, 3.6), C.night, flat(0));
    pen.part(pen.ell(26, -4, 8, 2.6), C.stone, { b: 2 });
    pen.part(pen.poly([-30, 0, -22, 0, -25, -14, -27, -14]), C.orange, { b: 3, sh: 0 });
    pen.part(pen.rect(-29, -8, 6, 2), C.grey, { ...flat(5), ol: 0 });
  },
};

/** Farther than this, a shot is only noise; nearer, the gauge is green. */
const shotRange = 18.6;
const lostAt = 52;
/**
 * The smallest value target can shrink to. It lies well inside shotRange, so a player who drives
 * without bumps ends up in range.
 */
const near = 11;

/** Their distance as the gauge shows it: 0 at their bumper, 1 out of reach. */
export const farness = (z: number): number => clamp((z - 9) / 24, 0, 1);

/**
 * After three rats in a toy car. Its wheels are too small to hit; a shot into the side makes it slide into the next lane,
 * and whoever slides does not see what is open there.
 */
export class RatChase extends Drive {
  override music = 'finale';
  /**
   * lane is where they are heading and x where they are; stepRats() lets x catch up. z is the
   * distance ahead of the player.
   */
  rat: OnRoad = { lane: 0, x: 0, z: 36 };
  manholes: OnRoad[] = [];
  /** Seconds for which the rats only hold on. */
  skidT = 0;
  /**
   * The distance that rat.z is drawn towards, so a bump opens the gap gradually and not in one
   * jump.
   */
  private target = 36;
  private moveT = 3;
  private holeT = 2.5;
  /** When the partner may shout again. */
  private shoutT = 40;

  constructor(g: Game) {
    super(g, 'rats');
  }

  override *begin(): Script {
    if (this.tries > 0) return;
    yield* this.talk(
      'plimb: Вон они! На заводной машинке! Дровик, у них пламя на дверце! Я тоже такое хочу!',
      'drovik: Колёса как пуговицы. По таким стрелять бесполезно.',
      'plimb: А ты стреляй в бок! Их занесёт! А впереди люки открытые! Вот бы их туда занесло!',
    );
  }

  protected override get refusal(): string {
    return 'Нельзя! Они уедут с нашей пеной! И с моей мечтой о дверце!';
  }

  override honk(): void {
    this.g.sfx('horn');
    this.say('Они бибикнули в ответ. Тоньше, но обиднее.');
  }

  override megaphone(): void {
    const { g } = this;
    g.sfx('megaphone');
    const answer = [
      'Сам прижмись! У нас полоса крысиная!',
      'Права показать? У нас только обязанности! И те украдены!',
      'Не слышим! У нас мотор! Ж-ж-ж-ж!',
    ][(g.count('rats.said') - 1) % 3]!;
    // A generator cannot be an arrow function and so has its own this, which is why it is started
    // with scene.call(this).
    const scene = function* (this: RatChase): Script {
      yield this.say('Крысы! Прижмитесь к обочине!');
      yield g.line('rats', answer, { x: 160, y: 90 });
    };
    g.run(scene.call(this), { name: 'megaphone' });
  }

  /** The toy car on the screen, larger than life so that one can aim at it. */
  private ratPlace(): Place {
    // Aiming, autoplay and drawing all take their place from here, so what is seen and what can be
    // hit stay the same size.
    const { x, y, s } = this.carScreen(this.rat);
    return { x, y, s: s * 1.7 };
  }

  override shoot(x: number, y: number): void {
    const { g, rat } = this;
    g.sfx('gun');
    g.fx.flash = 0.2;
    const at = this.ratPlace();
    // With s at 0.5 the reach is 15 pixels to either side, and after two lost tries 21.
    const reach = 22 * at.s + 4 + 3 * this.tries;
    if (rat.z > shotRange) this.say('Далеко. Подъеду поближе, пока полоска не позеленеет.');
    else if (Math.abs(x - at.x) < reach && y > at.y - 34 * at.s - 4 && y < at.y + 5) this.push(x < at.x ? 1 : -1);
  }

  /** Hit on the left they slide to the right, and the other way round. */
  private push(way: -1 | 1): void {
    const { g, rat } = this;
    g.sfx('clang');
    // Lanes are -1, 0 and 1. From lane 1 a push to the right would give 2, so they bounce off the
    // kerb and no skid begins.
    if (Math.abs(rat.lane + way) > 1) {
      this.say('Отскочили от бордюра. Надо бить с другого бока.');
      return;
    }
    g.sfx('squeak');
    rat.lane += way;
    // Lasts from 1 to 1.9 seconds. Changing lanes at 2.2 a second takes less than half a second,
    // so they are still skidding when they arrive.
    this.skidT = 1 + 0.3 * Math.min(3, this.tries);
    this.moveT = 2;
  }

  protected override bump(): void {
    super.bump();
    // A bump costs 6 on the first try, 4.5 on the second and never less than 2.
    this.target += 6 - Math.min(4, this.tries * 1.5);
  }

  /** A manhole that the rats would slide into if they were pushed now. */
  private get chance(): OnRoad | undefined {
    const { rat, manholes, skidT } = this;
    if (skidT > 0 || rat.z > shotRange) return undefined;
    return manholes.find(({ lane, z }) => Math.abs(lane - rat.lane) === 1 && z - rat.z > 5 && z - rat.z < 9);
  }

  /** Who takes long is helped by somebody who sees everything, and says it. */
  private shout(seconds: number): void {
    this.shoutT -= seconds;
    const hole = this.chance;
    // On the first try the help waits until shoutT has run out; after a lost one it comes at once.
    // It keeps quiet while anybody is speaking.
    if (!hole || (this.shoutT > 0 && this.tries === 0) || this.g.speech.length) return;
    const side = hole.lane > this.rat.lane ? 'левый' : 'правый';
    this.g.say('plimb', `Люк рядом! Бей в ${side} бок! Сейчас!`, { x: 160, y: 58, dur: 0.9 });
  }

  protected override step(seconds: number): void {
    // The rats move first, because stepManholes() compares each manhole with their new place.
    this.stepRats(seconds);
    this.stepManholes(seconds);
    this.shout(seconds);
    if (this.rat.z > lostAt)
      this.lose(
        'rats: Пока-пока! Пишите! Крысам, до востребования!',
        'drovik: За углом мост, а они боятся воды. Догоним.',
      );
  }

  private stepRats(seconds: number): void {
    const { rat } = this;
    if (rat.z <= shotRange) this.remind(seconds);
    const { rng } = this.g;
    // On the first try it takes about 23 seconds to come from 36 down to 11, at 1.1 a second;
    // every lost try adds 0.5 to that speed.
    this.target = Math.max(near, this.target - (1.1 + this.tries * 0.5) * seconds);
    rat.z += clamp(this.target - rat.z, -4 * seconds, 6 * seconds);
    rat.x += clamp(rat.lane - rat.x, -2.2 * seconds, 2.2 * seconds);
    this.skidT = Math.max(0, this.skidT - seconds);
    // While skidding they neither steer nor count down moveT. Without this return they would dodge
    // the very manhole they were pushed towards.
    if (this.skidT > 0) return;
    this.moveT -= seconds;
    const isOpen = (lane: number) =>
      this.manholes.some(({ lane: at, z }) => at === lane && z > rat.z && z < rat.z + 15);
    // A manhole less than 15 ahead in their lane makes them swerve at once; otherwise they wait
    // for the timer.
    if (!isOpen(rat.lane) && this.moveT > 0) return;
    // Only neighbouring lanes that exist and are clear. If there are none they stay, and try again
    // in the next step while the danger lasts.
    const ways = [rat.lane - 1, rat.lane + 1].filter((lane) => Math.abs(lane) < 2 && !isOpen(lane));
    if (ways.length) rat.lane = rng.pick(ways);
    this.moveT = 2.4 + rng.next() * 2 + this.tries * 0.5;
  }

  private stepManholes(seconds: number): void {
    const { rat, manholes, g } = this;
    for (const hole of manholes) {
      // The old place is kept because a manhole moves in jumps: going from 14.3 to 13.9 it has
      // passed rats at 14 without ever being level with them.
      const before = hole.z;
      hole.z -= this.speed * seconds;
      const isUnderRats = before >= rat.z && hole.z < rat.z && Math.abs(hole.x - rat.x) < 0.5;
      if (isUnderRats && this.skidT > 0) this.win();
      if (Math.abs(hole.z) < 0.8 && Math.abs(hole.x - this.x) < 0.4) {
        // Puts it behind the limit of -6, so the filter below removes it and one manhole cannot
        // bump the car twice.
        hole.z = -7;
        this.bump();
      }
    }
    this.manholes = manholes.filter(({ z }) => z > -6);
    this.holeT -= seconds;
    if (this.holeT > 0) return;
    this.holeT = 2.2 + g.rng.next() * 1.4 - Math.min(3, this.tries) * 0.2;
    const lane = g.rng.pick([-1, 0, 1]);
    this.manholes.push({ lane, x: lane, z: 60 });
  }

  override win(): void {
    // Both flags are set before the scene starts, so a second manhole under the rats cannot hand
    // out the prize again.
    if (this.won) return;
    Object.assign(this, { won: true, paused: true });
    const { g } = this;
    const scene = function* (this: RatChase): Script {
      g.sfx('clang');
      g.fx.shake = 1;
      yield* this.talk('plimb: Есть! Они в люке! Ура! Ой. Они живые? Эй, вы живые?');
      yield g.line('nibbet', 'Живые. Только я крышкой по лапе. Забирайте вашу пену, она и не сытная.', {
        x: 160,
        y: 96,
      });
      g.sfx('pickup');
      g.give('cream');
      g.flags.chaseWon = true;
      yield this.say('Ниббет? Ты был за рулём? Поговорим дома. Ты живёшь у меня в стене.');
      this.paused = false;
      this.leave();
    };
    g.run(scene.call(this), { name: 'ratwin' });
  }

  protected override restart(): void {
    super.restart();
    // A new try starts closer, at 30 instead of 36, and on an empty road. shoutT is left alone,
    // since shout() ignores it after a loss.
    Object.assign(this, { rat: { lane: 0, x: 0, z: 30 }, manholes: [], skidT: 0, target: 28, moveT: 3, holeT: 1.5 });
  }

  override autoplay(): void {
    // Lends the manholes to the inherited steering as crates and takes them back straight after,
    // so they do not count as crates anywhere else.
    this.crates = this.manholes; // What one does not want to drive into either.
    super.autoplay();
    this.crates = [];
    const { rat, paused, done, g, chance: hole } = this;
    if (paused || done || g.busy || !hole) return;
    const at = this.ratPlace();
    // Aims at the side away from the manhole, 4 off the middle and 8 up, both scaled, which is
    // well inside the box that shoot() accepts.
    this.shoot(at.x + (hole.lane > rat.lane ? -4 : 4) * at.s, at.y - 8 * at.s);
  }

  override objects(frame: Buf): { z: number; draw(): void }[] {
    const { art, time } = this.g;
    const { rat, manholes, skidT, won } = this;
    const anim = Math.floor(time * 8) % 2;
    const holes = manholes.map((hole) => ({
      z: hole.z + 0.5,
      draw: () => {
        const { x, y, s } = this.carScreen(hole);
        art.spr(frame, 'manhole', {}, s * 1.5, x, y); // Larger than it is: one must see it coming.
      },
    }));
    const drawRats = () => {
      const { x, y, s } = this.ratPlace();
      // The shaking is only in the picture; ratPlace() does not know of it, so aiming is not
      // disturbed.
      art.spr(frame, 'ratcar', { dir: 'n', anim }, s, x + (skidT > 0 ? Math.sin(time * 40) * 2 : 0), y);
    };
    return [...super.objects(frame), ...holes, ...(won ? [] : [{ z: rat.z, draw: drawRats }])];
  }

  override drawTools(frame: Buf, game: Game): void {
    super.drawTools(frame, game);
    if (game.busy) return;
    const d = farness(this.rat.z);
    const label = 'Крысы:';
    const left = 8 + font.measure(label);
    font.draw(frame, label, 4, 4, C.grey[5]);
    rectFill(frame, left, 6, 60, 5, C.grey[1]);
    // The limit 0.4 is shotRange seen through farness(): (18.6 - 9) / 24. Change one and the other
    // must follow, or the green will lie. At a distance of 21 the bar is half full and orange.
    rectFill(frame, left, 6, Math.round(60 * (1 - d)), 5, d < 0.4 ? C.green[4] : C.orange[3]);
  }
}

export const ratChase = (g: Game): Script => enterDrive(g, () => new RatChase(g));
