/*
 * Turns the state of the game into calls on `ui.sound`, along two paths. `step` polls the state
 * with the time passed and the weather, and keeps timers, step counts and the last theme, so that
 * a condition that lasts does not sound anew at each call. `hear` takes one event and answers it
 * at once, at the event's place or, for the player's own doings, without a place. Both read
 * `ui.play`, which must be set before either is called. The two paths meet in `theme` and
 * `musicIn`: the end of a siege sets them in `hear`, and `music` counts on from there.
 */
import { clamp } from '#lib/numbers.ts';
import { apart, farFrom } from '../core.ts';
import { isPlayer, type Soul, soulOf } from '../flesh/souls.ts';
import { FIRES, inTown } from '../land/places.ts';
import { riverHalf, riverX } from '../land/terrain.ts';
import * as Weather from '../land/weather.ts';
import type { World } from '../move/world.ts';
import { later } from '../play/later.ts';
import { weaponOf } from '../tables/weapons.ts';
import type { GameEvent, Movement, Place, State } from '../types.ts';
import type { UI } from '../ui.ts';
import type { Listener } from './audio.ts';
import { Doings } from './doings.ts';
import type { SoundName } from './recipes.ts';

/** What happened somewhere and has one sound, and what the player's own hands do. */
const heardThere: Readonly<Record<string, SoundName>> = {
  clang: 'wall',
  kick: 'kick',
  hooked: 'hook',
  splash: 'splash',
  bound: 'bound',
  pulled: 'pull',
  treefall: 'fallHard',
  gateBroken: 'shieldBreak',
  ladder: 'hitWood',
  trapped: 'hitWood',
  halted: 'ox',
};
/**
 * Played without a place or an ear. `hear` looks here after `heardThere`, and just for kinds that
 * have no case of their own in its switch.
 */
const heardByOneself: Readonly<Record<string, SoundName>> = {
  ate: 'eat',
  bought: 'coins',
  sold: 'coins',
  fitted: 'fit',
  visited: 'place',
  goal: 'goal',
  order: 'order',
  paid: 'pay',
};
/** Seconds between two rings of a caravan's bells, and how many caravans one remembers. */
export const JINGLE = 2.6;
export const HEARD_CAP = 24;

type Surface = 'water' | 'wood' | 'stone' | 'snow' | 'soft';

/** What is under somebody's feet. */
export function surfaceAt({ pos, swim }: Pick<Movement, 'pos' | 'swim'>, W: World): Surface {
  const [x, y, z] = pos;
  // Water comes first, so a flooded floor splashes. It must stand more than 0.05 above the feet,
  // so a thinner film leaves the ground's own sound.
  if (swim || W.terrain.waterAt(x, z) > y + 0.05) return 'water';
  // The height `y1` must lie within 0.2 of the feet, which keeps a taller wall close by from being
  // taken for the floor.
  const box = W.near(x, z, 0.3).find(({ y1 }) => Math.abs(y1 - y) < 0.2);
  if (box) return /plank|log|wood|floor|straw/.test(box.kind) ? 'wood' : 'stone';
  const ground = W.terrain.groundAt(x, z);
  if (ground.snow > 0.5) return 'snow';
  // The four hard shares are added up: rock 0.3 and gravel 0.25 make 0.55 and sound as stone,
  // though neither would alone.
  return ground.rock + ground.cobble + ground.gravel + ground.scree > 0.5 ? 'stone' : 'soft';
}

/**
 * A name given twice is twice as likely. The list must not be empty, or the result is undefined in
 * spite of its type.
 */
const pick = <T>(...list: T[]): T => list[Math.floor(Math.random() * list.length)]!;
const steps: Readonly<Record<Surface, readonly SoundName[]>> = {
  water: ['stepWater'],
  wood: ['stepWood', 'stepWood2'],
  stone: ['stepStone', 'stepStone2'],
  snow: ['stepSnow'],
  soft: ['stepSoft', 'stepSoft2'],
};
/**
 * Keyed by species. A beast without an entry leaves the turn to the birds in `call`, and sounds as
 * a hare when hit.
 */
const calls: Readonly<Record<string, SoundName>> = {
  wolf: 'wolf',
  deer: 'stag',
  elk: 'stag',
  boar: 'boar',
  bear: 'bear',
  sheep: 'sheep',
  goat: 'goat',
  ox: 'ox',
  horse: 'horse',
  crow: 'crow',
  heron: 'heron',
};

/** What one hears: steps, birds, bells, weather and music. */
export class Ears {
  private readonly ui: UI;
  /**
   * Thunder still on its way; `at` is a moment on the clock of `ui.time`.
   */
  private readonly queue: { at: number; kind: 'thunder'; opts: { power: number; near: boolean } }[] = [];
  private boltSeen: number | null = null;
  private jingle = 0;
  private readonly doings = new Doings();
  /**
   * The step count last seen for each soul. The map is weak, so it does not keep alive those who
   * have left the game.
   */
  private readonly trodden = new WeakMap<object, number>();
  private callIn = 4;
  private lastHour = -1;
  private musicIn = 3;
  private theme = '';
  private heartIn = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * The right-hand direction is level and of length one: yaw 0 gives [1, 0, 0]. It is worked out
   * anew at each reading, so a sound gets the present view.
   */
  private get ear(): Listener {
    const { yaw, play } = this.ui;
    const { eye } = play!.S.player.fight.aim;
    return { eye, right: [Math.cos(yaw), 0, Math.sin(yaw)] };
  }

  private at(name: SoundName, at: Place, options: { far?: number; power?: number; pitch?: number } = {}): void {
    this.ui.sound.play(name, { at, ear: this.ear, ...options });
  }

  step(dt: number, weather: Weather.Weather): void {
    const { ui } = this;
    const { S, W } = ui.play!;
    const isIn = Weather.sheltered(ui.play!.S.player.mv.pos);
    ui.sound.rain(weather.rain * (isIn ? 0.45 : 1));
    this.thunder(S, weather);
    this.feet(S, W);
    // These come from the player himself, or are heard close to him, so they are played without a
    // place.
    for (const name of this.doings.step(S)) ui.sound.play(name);
    this.beds(S, W, weather, isIn);
    this.bells(S, dt);
    this.callIn -= dt;
    if (this.callIn <= 0) this.call(S, weather);
    if (Math.floor(S.hour) !== this.lastHour) this.hour(S);
    this.heart(S, dt);
    this.music(S, W, dt);
  }

  private thunder(S: State, weather: Weather.Weather): void {
    const bolt = Weather.bolt(S.seed ?? 0, this.ui.time, weather);
    // The same bolt may be reported over many steps; its id lets it into the queue once.
    if (bolt && bolt.id !== this.boltSeen) {
      this.boltSeen = bolt.id;
      // The delay counts from the flash, not from the step that noticed it. Sound travels about
      // 340 metres a second, so a bolt 1020 away is heard 3 seconds after it struck, with power
      // 1.4 - 0.51 = 0.89.
      const struck = this.ui.time - bolt.age;
      this.queue.push({
        at: struck + bolt.dist / 340,
        kind: 'thunder',
        opts: { power: clamp(1.4 - bolt.dist / 2000, 0.3, 1.4), near: bolt.dist < 700 },
      });
    }
    // `filter` makes a new list, so entries can be cut from the queue during the loop. The whole
    // queue is searched because a later, nearer bolt may be due before an earlier one.
    for (const due of this.queue.filter(({ at }) => at <= this.ui.time)) {
      this.queue.splice(this.queue.indexOf(due), 1);
      this.ui.sound.play(due.kind, due.opts);
    }
  }

  private feet(S: State, W: World): void {
    for (const soul of [S.player, ...this.ui.play!.near] as Soul[]) {
      const { anim, mv, kit } = soul;
      const count = anim?.step ?? 0;
      const before = this.trodden.get(soul);
      // Stored before the distance is tested, so that somebody who comes within 28 metres does not
      // sound a step made farther off. A soul met for the first time is just recorded.
      this.trodden.set(soul, count);
      if (before === undefined || before === count || apart(mv.pos, S.player.mv.pos) > 28) continue;
      // At speed 3 the clamp gives 0.93, the player's own step 0.74, and crouched 0.26. Speed adds
      // nothing more above about 5.3.
      const power = (mv.crouch ? 0.35 : 1) * clamp(0.45 + mv.speed * 0.16, 0, 1.3) * (isPlayer(soul) ? 0.8 : 1);
      const side = count % 2 ? 'lShin' : 'rShin';
      const pros = kit.pros[side];
      const own = (
        { peg: 'stepPeg', iron: 'stepIron', willow: 'stepWillow', hinge: 'stepHinge' } as Partial<
          Record<string, SoundName>
        >
      )[pros ?? ''];
      // Crawling and swimming hide the feet. A crutch takes the odd counts, which are those of the
      // left shin, so what is fitted there is not heard while the crutch is in use. The ground
      // decides when nothing else has.
      const name = mv.crawl
        ? 'crawl'
        : mv.swim
          ? 'swim'
          : mv.crutchOn && count % 2
            ? 'crutch'
            : (own ?? pick(...steps[surfaceAt(mv, W)]));
      this.at(name, [...mv.pos], { power, pitch: 0.9 + 0.2 * Math.random() });
    }
  }

  private beds(S: State, W: World, weather: Weather.Weather, isIn: boolean): void {
    const { sound } = this.ui;
    const [x, , z] = S.player.mv.pos;
    const inside = isIn ? 0.35 : 1;
    // The canopy is a grid of cells 3 metres wide, row by row along z: x 30 and z 60 give row 20,
    // column 10. An index outside the grid counts as bare.
    const canopy = W.terrain.CANOPY[Math.round(z / 3) * W.terrain.N + Math.round(x / 3)] ?? 0;
    sound.bed('wind', (0.012 + 0.05 * weather.wind) * inside, 90, 460);
    sound.bed('leaves', canopy * (0.008 + 0.04 * weather.wind) * inside, 1600, 6000);
    // Measured from the bank, and 0 anywhere in the stream. The square makes the sound fall off
    // fast: 21 metres from the bank leaves a quarter of 0.13, and 42 leaves nothing.
    const toRiver = Math.max(0, Math.abs(x - riverX(z)) - riverHalf(z));
    sound.bed('river', z > 250 ? 0.13 * Math.max(0, 1 - toRiver / 42) ** 2 * inside : 0, 280, 2600);
    // With no fires the minimum is Infinity, and the bed below comes out as 0.
    const fire = Math.min(...FIRES.map(({ at }) => farFrom(S.player.mv.pos, at)));
    sound.bed('fire', 0.05 * Math.max(0, 1 - fire / 9), 300, 3200);
    if (fire < 9 && Math.random() < 0.04) sound.play('fire', { power: 0.6 * (1 - fire / 9) });
  }

  /** Caravans are heard before they are seen. */
  private bells(S: State, dt: number): void {
    const { caravan } = later;
    if (!caravan) return;
    this.jingle -= dt;
    const heard = caravan.hears(S, S.player.mv.pos);
    if (heard.length === 0) return;
    // Kept in the state and not in this object, so the toast and the note are made once for a
    // caravan.
    const known = (S.caravans?.heard ?? {}) as Record<number, true>;
    for (const { c, at } of heard) {
      if (known[c.id]) continue;
      known[c.id] = true;
      if (S.caravans) S.caravans.heard = known;
      this.ui.hud.toast(`Слышны бубенцы: ${caravan.KINDS[c.kind]?.name}`, 4);
      // An older note of the same caravan is taken out first and the new one goes last, so the cut
      // at `HEARD_CAP` drops the oldest.
      S.heard = [
        ...S.heard.filter(({ id }) => id !== c.id),
        { id: c.id, kind: c.kind, at: [at[0], at[2]] as [number, number], day: S.day, hour: Math.floor(S.hour) },
      ].slice(-HEARD_CAP);
    }
    // The timer runs on while no caravan is in hearing, so the first ring usually comes at once.
    // All that are heard then ring together.
    if (this.jingle > 0) return;
    this.jingle = JINGLE;
    for (const { at } of heard) this.at('jingle', at, { far: caravan.BELLS });
  }

  /** Birds by day, crickets and owls at night, and beasts that are really there. */
  private call(S: State, weather: Weather.Weather): void {
    this.callIn = 3 + Math.random() * 7;
    const [x, y, z] = S.player.mv.pos;
    // A random spot in a square with side `r` around the player, 4 above his feet: 50 reaches 25
    // to either side.
    const away = (r: number): Place => [x + (Math.random() - 0.5) * r, y + 4, z + (Math.random() - 0.5) * r];
    // The index runs from 0 to 11 whatever the length of the list, and past its end there is no
    // beast. With three beasts near, one is drawn in 3 of 12 cases, and the chance of 0.6 below
    // leaves 15 in 100.
    const beast = S.beasts.filter(({ mv }) => apart(mv.pos, S.player.mv.pos) < 90)[Math.floor(Math.random() * 12)];
    const own = beast && calls[beast.beast];
    if (own && Math.random() < 0.6) {
      const isAngry = beast.beast === 'wolf' && (beast.brain.state === 'charge' || beast.brain.state === 'attack');
      this.at(isAngry ? 'snarl' : own, [...beast.mv.pos], { far: 130 });
      return;
    }
    // Rain silences what follows, but not the beasts above.
    if (weather.rain > 0.4) return;
    const isNight = S.hour < 5 || S.hour > 21;
    const isWet = Math.abs(x - riverX(z)) < 40 && z > 250;
    const isHigh = y > 110;
    if (isNight) this.at(pick('cricket', 'cricket', 'owl', isWet ? 'frog' : 'bat'), away(50), { far: 80 });
    else if (isHigh) this.at(pick('gust', 'crow'), away(60), { far: 90 });
    else if (inTown(x, z)) this.at(pick('dog', 'hammer', 'finch', 'door', 'saw'), away(70), { far: 90, power: 0.6 });
    else this.at(pick('finch', 'thrush', 'lark', 'cuckoo', 'woodpecker', 'finch', 'branch'), away(60), { far: 90 });
  }

  /** The chapel strikes the hours by day, a cock the first. */
  private hour(S: State): void {
    // The first call just notes the hour, so that starting at noon does not ring the bell.
    // Afterwards a change of hour gives one stroke, however many hours were skipped.
    const isFirst = this.lastHour < 0;
    this.lastHour = Math.floor(S.hour);
    if (isFirst) return;
    const chapel: Place = [884, 18, 1035];
    if (this.lastHour === 5) this.at('rooster', [930, 9, 900], { far: 260 });
    else if (this.lastHour >= 6 && this.lastHour <= 21) this.at('bell', chapel, { far: 420 });
  }

  private heart(S: State, dt: number): void {
    const { life } = S.player.fight;
    this.heartIn -= dt;
    // Heartbeat and breath share one timer. Breath is heard from a tired player whose life is
    // above 32; at 32 or below the heart takes its place.
    if (life > 32 || this.heartIn > 0) {
      if (S.player.mv.tired && this.heartIn <= 0) {
        this.heartIn = 1.6;
        this.ui.sound.play('breath');
      }
      return;
    }
    // Less life beats faster and louder: 32 gives a beat about every 1.06 seconds at power 0.46,
    // and 0 gives 0.55 seconds at 1.1.
    this.heartIn = 0.55 + life * 0.016;
    this.ui.sound.play('heart', { power: 1.1 - life / 50 });
  }

  private music(S: State, W: World, dt: number): void {
    const { sound, play } = this.ui;
    const [x, , z] = S.player.mv.pos;
    const isFight =
      play!.near.some((p) => p.fight.hostile === 0 && !p.fight.down) ||
      S.beasts.some(
        ({ brain, mv }) =>
          (brain.state === 'charge' || brain.state === 'attack') && apart(mv.pos, S.player.mv.pos) < 30,
      );
    const zone = W.terrain.zoneAt(x, z);
    const isHome =
      S.player.team === 'elf'
        ? Math.hypot(x - 438, z - 864) < 60
        : S.player.team === 'guard'
          ? zone === 2
          : Math.hypot(x - 229, z - 190) < 60;
    // While a siege is on, the zone alone decides and the village's alarm is not looked at.
    const isAlarm = S.guard?.siege ? zone === 2 : S.village?.alarm === true && Math.hypot(x - 438, z - 864) < 90;
    const isMarching = (S.world?.groups ?? []).some(
      ({ hero, live, back, at }) => hero && live && !back && apart(at, S.player.mv.pos) < 60,
    );
    // The first that holds wins: a fight drowns an alarm, and night goes before home and town.
    const wanted = isFight
      ? 'fight'
      : isAlarm
        ? 'alarm'
        : isMarching
          ? `march.${S.player.team}`
          : S.hour < 5 || S.hour > 21.5
            ? 'night'
            : isHome
              ? S.player.team
              : zone === 1
                ? 'town'
                : 'forest';
    this.musicIn -= dt;
    // A fight that begins or ends does not wait for the piece to run out: the timer drops to 0 and
    // a new choice follows in this same step. Any other change of theme waits.
    if (isFight !== (this.theme === 'fight')) this.musicIn = Math.min(this.musicIn, 0);
    if (this.musicIn > 0) return;
    if (this.theme === 'fight' && !isFight) sound.stopMusic(2);
    this.theme = wanted;
    // The length returned sets the next choice. Without one, it is tried again in 2 seconds.
    const long = sound.music(wanted, S.player.team);
    // Between two pieces the land is heard.
    this.musicIn = long ? long + (isFight ? 0 : 24 + Math.random() * 40) : 2;
  }

  // ── What happened ──

  hear(event: GameEvent): void {
    const { S } = this.ui.play!;
    const at = event.at ?? S.player.mv.pos;
    const play = (name: SoundName, power = 1) => this.at(name, at, { power, pitch: 0.92 + 0.16 * Math.random() });
    const soul = (id: unknown) => soulOf(S, id as number);
    // An unknown soul counts as no woman, so the men's voices serve as the fallback.
    const isWoman = (one: Soul | undefined) => one?.kit.fig === 'f';
    switch (event.kind) {
      case 'sound':
        play(event.name as SoundName);
        break;
      case 'hit': {
        const name = (
          { straw: 'hitStraw', wood: 'hitWood', iron: 'hitPlate', plate: 'hitPlate', mail: 'hitMail' } as Partial<
            Record<string, SoundName>
          >
        )[String(event.material)];
        // A missile or a bite goes before the material, so an arrow sounds the same on mail as on
        // flesh. An unlisted material falls back to the flesh sounds.
        play(event.missile ? 'stickFlesh' : event.beast ? 'bite' : (name ?? pick('hitFlesh', 'hitFlesh2', 'hitBone')));
        const def = soul(event.to);
        if (event.material === 'flesh' && def && Number(event.harm) > 7)
          play(isWoman(def) ? pick('gruntF1', 'gruntF2') : pick('gruntM1', 'gruntM2', 'gruntM3'));
        break;
      }
      case 'severed':
        play(event.straw ? 'hitStraw' : 'sever');
        if (!event.straw) play(isWoman(soul(event.to)) ? 'cryF' : 'cryM');
        break;
      case 'blocked':
        play(
          event.by === 'shield'
            ? pick('shield1', 'shield2')
            : event.by === 'parry'
              ? 'parry'
              : pick('clash1', 'clash2', 'clash3'),
        );
        break;
      case 'down':
        play('bodyFall');
        if (event.cause !== 'ko') play(event.fig === 'f' ? 'deathF' : 'deathM', 0.7);
        break;
      case 'pay':
        if (event.paid) this.ui.sound.play('pay');
        break;
      case 'siegeOver':
        this.ui.sound.stopMusic(0.5);
        // Victory is a siege won for the attackers by a villain, or held by anybody else: the two
        // sides must be equal. The timer below keeps `music` from talking over it until 4 seconds
        // after its end, unless a fight breaks out.
        this.theme = event.taken === (S.player.team === 'villain') ? 'victory' : 'defeat';
        this.musicIn = this.ui.sound.music(this.theme) + 4;
        break;
      case 'shot':
        play(event.mode === 'bow' ? 'bow' : event.mode === 'crossbow' ? 'crossbow' : 'throw');
        break;
      case 'landed':
        play(event.missile === 'taxe' ? 'drop' : event.isInWood ? 'stickWood' : 'stickGround');
        break;
      case 'land':
        // Up to 2.6 a landing is silent, up to 8 it is a plain one, and above that a hard fall.
        if (Number(event.speed) > 2.6) play(Number(event.speed) > 8 ? 'fallHard' : 'land', 0.7);
        break;
      case 'cry':
        play(
          event.what === 'fight'
            ? isWoman(soul(event.who))
              ? 'shoutF'
              : 'shoutM'
            : isWoman(soul(event.who))
              ? 'cryF'
              : 'cryM',
          0.8,
        );
        break;
      case 'hitBeast':
        play('hitFlesh');
        play(
          event.species === 'wolf' || event.species === 'fox' ? 'yelp' : (calls[String(event.species)] ?? 'hare'),
          0.7,
        );
        break;
      case 'swing': {
        const { edge, blunt, wind } = weaponOf(String(event.weapon ?? '') || null);
        // The order matters: a weapon with wind 0.5 swings heavy whatever its edge, and 18 for
        // edge and blunt together is tested just for the quicker ones.
        play(
          event.thrust
            ? 'thrust'
            : event.weapon === 'flail'
              ? 'swingChain'
              : wind > 0.45
                ? 'swingHeavy'
                : edge + blunt > 18
                  ? 'swingBlade'
                  : 'swingLight',
        );
        break;
      }
      // An event in neither table is silent. One in both would be heard at its place.
      default: {
        const { [event.kind]: there } = heardThere;
        const { [event.kind]: own } = heardByOneself;
        if (there) play(there);
        else if (own) this.ui.sound.play(own);
      }
    }
  }
}
