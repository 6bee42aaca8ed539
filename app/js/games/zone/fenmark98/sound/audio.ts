/*
 * Turns the state of the game into sound, once a frame. `hear` first plays single sounds for the
 * events of the frame, then sets the level of the loops around the player, and then, unless the
 * menu is open, handles the detector, the heartbeat and the choice of music. The timers and
 * memories between frames are counted in the seconds passed in, so skipped or doubled calls would
 * distort them.
 */
import { hearing, whereabouts } from '#kits/games/hearing.ts';
import { createSoundCard, type Placed, type SoundCard } from '#kits/games/sound-card.ts';
import type { GameEvent } from '../records.ts';
import type { Game } from '../rules/game.ts';
import { campfires } from '../rules/markers.ts';
import { isStalked } from '../rules/stalking.ts';
import { music, sounds } from './sounds.ts';

type Title = keyof typeof music;

/** All that is heard. `hear` once a frame, with the events of its steps. */
export class Audio {
  readonly card: SoundCard<string, Title>;
  private beepT = 0;
  /**
   * Seconds until the frogs dare to start again.
   */
  private quiet = 0;
  /**
   * How long the fighting has gone on, from 0 to 6 seconds; it fills during a fight and drains
   * afterwards.
   */
  private fights = 0;
  private heartT = 0;
  private rad = 0;

  constructor(volumes: { all?: number; effects?: number; music?: number } = {}) {
    this.card = createSoundCard<string, Title>({
      sounds,
      music,
      hears: hearing.natural(0.075, 240),
      volumes,
      apart: 0.03,
    });
  }

  play(name: string, place: Placed = {}): void {
    // Names without a sound are skipped in silence. `hasOwn` keeps inherited names such as
    // `toString` from passing as sounds.
    if (Object.hasOwn(sounds, name)) this.card.play(name, place);
  }

  /** `isMenu` when nobody plays, and the game only goes on behind the menu. */
  hear(game: Game, events: readonly GameEvent[], seconds: number, isMenu = false): void {
    for (const event of events) {
      if (event.type === 'sound') this.place(game, event);
      else if (event.type === 'news' && event.important) this.play('pda', { level: 0.5 });
      else if (event.type === 'quest') this.play('task', { level: 0.7 });
      else if (event.type === 'location') this.play('location');
      else if (event.type === 'death') this.play('death');
    }
    // Comes before the menu check, so the surroundings are heard behind the menu too.
    this.surround(game, seconds);
    if (isMenu) {
      this.card.music('menu');
      return;
    }
    this.beep(game, seconds);
    this.feel(game, seconds);
    this.score(game, seconds);
  }

  private place({ player }: Game, { name, volume, x, y, z }: Extract<GameEvent, { type: 'sound' }>) {
    // A sound without a place belongs to the player himself or the interface, and gets neither
    // distance nor side.
    if (x === undefined || y === undefined) return this.play(name, { level: volume });
    // The direction to the player's right: with a yaw of 0 he looks along x, and his right is (0,
    // -1).
    const right = [Math.sin(player.yaw), -Math.cos(player.yaw)] as const;
    // Height is added to the flat distance afterwards. Within 3 units the side fades, to half at
    // 1.5, so a sound at his feet does not jump from ear to ear.
    const { distance, side } = whereabouts(x - player.x, y - player.y, right);
    this.play(name, {
      level: volume,
      distance: Math.hypot(distance, (z ?? player.z) - player.z),
      side: side * Math.min(1, distance / 3),
    });
  }

  /** Weather, water, frogs, fires, the guitar, the emission. */
  private surround(game: Game, seconds: number): void {
    const { player, weather, world, emission } = game;
    const { card } = this;
    const isInside = player.zone?.indoor === true;
    const open = isInside ? 0.25 : 1;
    card.loop('rain', weather.rain * 0.5 * open);
    card.loop('roof', isInside ? weather.rain * 0.6 : 0);
    card.loop('wind', (0.04 + weather.wind * 0.3) * open);
    // Looks for water at four points 14 units away, a quarter turn apart (1.57 is about half of
    // PI).
    const isWet = [0, 1, 2, 3].some(
      (turn) => world.waterAt(player.x + Math.cos(turn * 1.57) * 14, player.y + Math.sin(turn * 1.57) * 14) > 0.05,
    );
    const evening = 1 - game.daylight();
    // Frogs fall silent when somebody runs past, when something hunts, and before the sky comes down.
    const isHunted = isStalked(game);
    // While a cause lasts the wait is set back to 6 each frame; the countdown begins when the last
    // cause has gone.
    this.quiet = game.isRunning || isHunted || emission.phase !== 'none' ? 6 : Math.max(0, this.quiet - seconds);
    card.loop('frogs', isWet && this.quiet === 0 ? (0.1 + evening * 0.35) * open : 0, 1.5);
    card.loop('crickets', isHunted ? 0 : evening * (1 - weather.rain) * 0.08 * open, 0.6);
    card.loop('river', isWet ? 0.07 * open : 0, 1.5);
    const near = (x: number, y: number) => hearing.natural(0.25, 40).level(Math.hypot(x - player.x, y - player.y));
    // The leading 0 matters on a map without fires, where `Math.max` of nothing would be
    // -Infinity.
    const fire = Math.max(0, ...campfires(world).map(({ x, y }) => near(x, y)));
    card.loop('campfire', fire * 0.45);
    const player6 = game.near.find((actor) => actor.anim === 'guitar' && !actor.dead);
    const guitar = player6 ? near(player6.x, player6.y) * 0.9 : 0;
    // Once `strings` is done the other recording takes over. Both loops are set each frame, so the
    // one not wanted goes to 0.
    const isWhole = game.isDone('strings');
    card.loop('guitar4', isWhole ? 0 : guitar);
    card.loop('guitar6', isWhole ? guitar : 0);
    // The loudest source of each kind sets its hum; several together do not add up.
    let [electra, orchard] = [0, 0];
    for (const { type, x, y } of game.anomalies) {
      if (Math.abs(x - player.x) > 20 || Math.abs(y - player.y) > 20) continue;
      if (type === 'electra') electra = Math.max(electra, near(x, y));
      if (type === 'orchard') orchard = Math.max(orchard, near(x, y));
    }
    card.loop('hum_electra', electra * 0.2);
    card.loop('hum_orchard', orchard * 0.3);
    card.loop('emission_loop', emission.phase === 'storm' ? (isInside ? 0.3 : 0.9) : 0, 1);
  }

  /** The nearer, the faster. */
  private beep(game: Game, seconds: number): void {
    this.beepT -= seconds;
    const { signal, warns } = game.detected;
    // The timer runs on while there is no signal, so a new one is usually heard at once.
    if (this.beepT > 0 || signal <= 0) return;
    // A signal of 0.15 beeps once a second, a signal of 1 every 0.15 seconds.
    this.beepT = 1.15 - signal;
    this.play(warns ? 'detector_warn' : 'detector');
  }

  /** His own heart when little is left of him, and the counter when he takes a dose. */
  private feel({ player, dead }: Game, seconds: number): void {
    this.heartT -= seconds;
    if (!dead && player.hp < 30 && this.heartT <= 0) {
      // The beat quickens as health falls: about 1.2 seconds apart at 20, 0.95 at 10.
      this.heartT = 0.7 + player.hp / 40;
      this.play('heart', { level: 0.6 });
    }
    // What was taken since the last frame. A falling value is stored too, so the next rise is
    // measured from there.
    const dose = player.rad - this.rad;
    this.rad = player.rad;
    // Chance makes the clicks irregular: a dose of 0.1 in a frame clicks with a probability of one
    // in four.
    if (dose > 0 && Math.random() < 0.15 + dose) this.play('geiger');
  }

  private score(game: Game, seconds: number): void {
    // Rats do not count, and neither does an invisible enemy that is not showing itself, so the
    // music does not give it away.
    const isFight = game.near.some(
      (actor) =>
        !actor.dead && actor.target === 'player' && actor.kind !== 'rat' && !(actor.invis && actor.visibleT <= 0),
    );
    // Fight music needs more than 2 seconds of fighting, so a brief glance does not start it;
    // after a long fight it goes on for about 4 seconds.
    this.fights = isFight ? Math.min(6, this.fights + seconds) : Math.max(0, this.fights - seconds);
    // Being stalked silences the music until a fight has really begun; death and the storm silence
    // it regardless.
    const isStill = game.dead || game.emission.phase === 'storm' || (isStalked(game) && this.fights <= 2);
    this.card.music(isStill ? undefined : this.fights > 2 ? 'fight' : 'fen');
  }
}

export const createAudio = (volumes?: { all?: number; effects?: number; music?: number }): Audio => new Audio(volumes);
