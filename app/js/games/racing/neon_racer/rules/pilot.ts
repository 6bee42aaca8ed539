import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { type Controls, idle, type Physics, tidy } from './physics.ts';
import { hairpinBend } from './track.ts';

/** How somebody drives: also the bot that tries out every race. */
export interface Style {
  skill: number;
  errs: readonly [number, number];
  line: number;
  drifts: boolean;
  usesNitro: boolean;
  knowsYards: boolean;
}
/** Whatever stands in the way. */
export interface Obstacle {
  x: number;
  z: number;
  vx: number;
  vz: number;
  width: number;
}

const braking = 11.5;

/** Looks ahead along the course, plans its speed, goes round others, and makes mistakes. */
export class Pilot {
  readonly controls: Controls = idle();
  private readonly style: Style;
  private readonly random: Random;
  private untilError: number;
  private error = 0;
  private offset = 0;
  private stuck = 0;

  constructor(style: Style, random: Random) {
    this.style = style;
    this.random = random;
    this.untilError = style.errs[0] * (0.6 + random());
  }

  /** `pace` is a little less than 1 for whoever is far ahead, and more for whoever is far behind. */
  drive(car: Physics, obstacles: readonly Obstacle[], seconds: number, pace = 1): Controls {
    const { style, controls } = this;
    this.err(seconds);
    const { track, place, u } = car;
    const { progress } = place;
    const grip = car.model.grip * (1 + car.upgrades.tyres * 0.05) * (car.isWet ? 1 - car.model.rainLoss : 1);
    // Whoever has fallen far behind remembers the bottle, and lets it slide.
    const isDaring = pace > 1.08;
    const drifts = style.drifts || isDaring;
    const [speed, sharpest] = this.plan(car, grip, Math.min(1, style.skill * pace), drifts);
    const wanted = this.error > 0 ? speed * 1.3 : speed;

    const near = track.bendAt(progress + 14 + u * 0.7);
    const half = place.half - car.width;
    const inside = clamp(near * 60, -1, 1) * half * style.line;
    this.offset += clamp(this.avoid(car, obstacles, inside, half) - this.offset, -6.5 * seconds, 6.5 * seconds);
    const aim = this.aim(car, 7 + u * 0.36);
    const turn = tidy(Math.atan2(aim.x - car.x, aim.z - car.z) - car.yaw);
    // Whoever slides looks where he goes, not where he points.
    const slides = car.isDrifting ? 0.55 * Math.atan2(car.slip, Math.max(4, u)) : 0;
    controls.steer = clamp(slides - turn * 3.1, -1, 1);

    // Whoever does not care for drifts still knows where there is no other way round.
    const isHairpin = Math.abs(sharpest) > hairpinBend;
    controls.drift = (drifts || isHairpin) && u > 9.5 && Math.abs(turn) > 0.3 && Math.abs(sharpest) > 0.03;
    const over = u - wanted;
    // Where there are no bends, skill is how far down the pedal goes.
    const pedal = Math.min(1, (0.55 + 0.45 * style.skill) * (pace < 1 ? pace ** 2 : pace));
    controls.throttle = over > 0.5 ? 0 : clamp(0.4 - over * 0.6) * pedal;
    controls.brake = over > 2 ? clamp(over / 5) : 0;
    controls.nitro = (style.usesNitro || isDaring) && wanted > u + 9 && car.bottle > 0.12 && Math.abs(near) < 0.006;
    this.comeLoose(car, turn, seconds);
    return controls;
  }

  private err(seconds: number): void {
    this.untilError -= seconds;
    this.error = Math.max(0, this.error - seconds);
    if (this.untilError > 0) return;
    const [every, lasts] = this.style.errs;
    this.untilError = every * (0.6 + this.random() * 0.8);
    this.error = lasts;
  }

  /** The speed from which all bends ahead can still be taken, and the sharpest of the near ones. */
  private plan(
    { track, place, u }: Physics,
    grip: number,
    skill: number,
    drifts: boolean,
  ): [speed: number, sharpest: number] {
    const far = 20 + (u * u) / (2 * braking);
    let [speed, sharpest] = [120, 0];
    for (let ahead = 0; ahead < far; ahead += 5) {
      const bend = track.bendAt(place.progress + ahead);
      if (ahead < 30 && Math.abs(bend) > Math.abs(sharpest)) sharpest = bend;
      if (Math.abs(bend) < 0.002) continue;
      const slides = drifts && Math.abs(bend) > 0.03 ? 1.18 : 1;
      // Nobody needs skill for what is hardly a bend.
      const dares = track.isCorner(place.progress + ahead) ? skill : 1;
      const most = Math.sqrt((grip * dares * slides) / Math.abs(bend)) * 1.04;
      speed = Math.min(speed, Math.sqrt(most * most + 2 * braking * Math.max(0, ahead - 6)));
    }
    return [speed, sharpest];
  }

  private aim(car: Physics, far: number): { x: number; z: number } {
    const { track, place } = car;
    const { secret } = track;
    if (secret && this.style.knowsYards) {
      const until = track.ahead(place.progress, secret.from);
      if (place.isSecret || (until > -8 && until < far)) {
        const left = track.ahead(place.progress, secret.to);
        if (left > far * 0.9) {
          const share = clamp(
            (secret.line.length * (1 - left / track.ahead(secret.from, secret.to)) + far) / secret.line.length,
          );
          const [x = 0, z = 0] = secret.line.at(share * secret.line.length);
          return { x, z };
        }
      }
    }
    return track.at(place.progress + far, this.offset);
  }

  /** Passes on the side with more room. */
  private avoid(car: Physics, obstacles: readonly Obstacle[], wish: number, half: number): number {
    const { place } = car;
    let aside = wish;
    for (const other of obstacles) {
      const [dx, dz] = [other.x - car.x, other.z - car.z];
      const ahead = dx * place.dx + dz * place.dz;
      if (other === car || ahead < -4.5 || ahead > 130) continue;
      const beside = dx * -place.dz + dz * place.dx;
      const closing = (car.vx - other.vx) * place.dx + (car.vz - other.vz) * place.dz;
      // Bumper to bumper nobody comes closer, and still has to get past.
      const isNear = ahead < 13 && closing > -3;
      if ((!isNear && (closing < 1 || ahead / closing > 2.4)) || Math.abs(beside) > 12) continue;
      const lies = place.offset + beside;
      const room = (car.width + other.width) / 2 + 1.1;
      if (Math.abs(aside - lies) > room) continue;
      const [left, right] = [lies - room, lies + room];
      const isLeft = left > -half && (right > half || Math.abs(left - place.offset) < Math.abs(right - place.offset));
      aside = isLeft ? left : right;
    }
    return clamp(aside, -half, half);
  }

  /** Nose against the wall: back, and turn. */
  private comeLoose(car: Physics, turn: number, seconds: number): void {
    const { controls } = this;
    this.stuck = car.speed < 2.5 ? this.stuck + seconds : Math.max(0, this.stuck - seconds * 2);
    if (this.stuck < 1.4 || Math.abs(turn) < 0.5) return;
    Object.assign(controls, { throttle: 0, brake: 1, steer: Math.sign(turn), drift: false, nitro: false });
    if (this.stuck > 2.6) this.stuck = 0;
  }
}

export const botStyle: Style = {
  skill: 1,
  errs: [1e9, 0],
  line: 0.5,
  drifts: true,
  usesNitro: true,
  knowsYards: false,
};
