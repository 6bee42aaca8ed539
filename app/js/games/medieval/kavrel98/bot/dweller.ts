/*
 * Plays the game without a screen, as a person at the keys would, to find out whether a life in it
 * holds together. Walking, hunting, fencing and waiting all come down to act, which moves the
 * simulation on by one small step and answers rescue and death, while trade, healing and sleep
 * call the game's own functions between such steps. What succeeds is counted in deeds, and what
 * goes wrong is written into diary, so an empty diary means a smooth life. The outer loop runs one
 * day after another and may send the game through its save format in between; the hash of the
 * final state then shows whether that made a difference.
 */
import { apart, farFrom } from '../core.ts';
import { fauna } from '../fauna/beasts.ts';
import { sever } from '../flesh/blows.ts';
import { caps } from '../flesh/caps.ts';
import * as Missile from '../flesh/missile.ts';
import { bleeding } from '../flesh/wounds.ts';
import type { HEALERS } from '../land/places.ts';
import { town } from '../land/town.ts';
import { arrivalSides, ballistic } from '../minds/fight.ts';
import { steer } from '../minds/steer.ts';
import type { World } from '../move/world.ts';
import * as Acts from '../play/acts.ts';
import * as Econ from '../play/econ.ts';
import { goalLine } from '../play/goals.ts';
import { cookOf } from '../play/intro.ts';
import { Play, rest, type Will } from '../play/play.ts';
import { hash, migrate, pack, unpack } from '../play/save.ts';
import { start } from '../play/start.ts';
import { speak } from '../play/talk.ts';
import { GROUPS, SPECIES } from '../tables/beasts.ts';
import { ERRANDS } from '../tables/errands.ts';
import { MISSILES, weaponOf } from '../tables/weapons.ts';
import type { Beast, Place, Spot, State, Team } from '../types.ts';

/**
 * Game seconds for one act. The loops below add it up, so their limits are in game time and do not
 * depend on how fast the machine is.
 */
const step = 1 / 30;
/** Where one does not go alone. */
const foes: Readonly<Record<Team, { at: Spot; r: number }[]>> = {
  elf: [{ at: [229, 190], r: 130 }],
  guard: [{ at: [229, 190], r: 130 }],
  villain: [
    { at: [438, 864], r: 120 },
    { at: [1180, 700], r: 140 },
    { at: [986, 313], r: 70 },
  ],
};
/**
 * A group without a radius of its own counts as 30, which with the margin makes a circle of 75 to
 * keep out of.
 */
const lairs = GROUPS.filter(({ kind }) => kind === 'wolf' || kind === 'bear' || kind === 'boar').map(
  ({ at, r = 30 }) => ({ at, r: r + 45 }),
);

/** Lives in the country by what a player can press, and writes down what does not go as it should. */
export class Dweller {
  readonly diary: string[] = [];
  /** What was done, and how often. */
  readonly deeds: Record<string, number> = {};
  /** When the first pay lay in his hand, in seconds, and what he was told to do then. */
  paid: { at: number; next: string | null } | undefined;
  /**
   * Replaced as a whole by reload, so a State kept in a local variable from before is no longer
   * the one being played.
   */
  play: Play;
  /**
   * What steer remembers between steps. Each new goal starts with a fresh one, or he would go on
   * along the path to the last goal.
   */
  private brain: { path: Spot[] | null; goal?: Spot | null } = { path: null };

  constructor(W: World, S: State) {
    this.play = new Play(S, W);
  }

  get S(): State {
    return this.play.S;
  }
  private did(what: string): void {
    this.deeds[what] = (this.deeds[what] ?? 0) + 1;
  }
  private note(text: string): void {
    this.diary.push(`день ${this.S.day}, ${Math.floor(this.S.hour)} ч: ${text}`);
  }

  /**
   * One step of the game. Without other orders he keeps his present aim, because rest is given the
   * current yaw and pitch; whatever is in will overrides that.
   */
  act(will: Partial<Will>): void {
    const { fight } = this.S.player;
    this.play.step(step, { ...rest(fight.aim.yaw, fight.aim.pitch), ...will });
    // Splicing empties the queue while reading it, so an event is handled once and does not come
    // back in the next step.
    for (const event of this.play.events.splice(0)) {
      if (event.kind === 'kill' || event.kind === 'skinned') this.did(event.kind);
      if (event.kind !== 'rescued') continue;
      this.did('rescued');
      Acts.rescue(this.play, event.healer as (typeof HEALERS)[string], Number(event.hours ?? 6));
    }
    if (fight.down !== 'dead') return;
    // Nobody came: he stands up again, and has learnt something.
    this.did('died');
    Acts.rise(this.play, this.S.player.kit.hero!);
    // A path planned before he died must not be followed after he has risen.
    this.brain.path = null;
  }

  wait(seconds: number): void {
    for (let at = 0; at < seconds; at += step) this.act({});
  }

  /** On foot, by ways that exist. */
  goTo(to: Spot, reach = 1, patience = 900): boolean {
    this.brain = { path: null };
    const from = this.S.player.mv.pos;
    // A circle is avoided only if both start and goal lie outside it. Otherwise a hunter sent to a
    // place within a lair's circle, or one who already stands in it, would be asked to keep out of
    // where he has to be.
    const avoid = [...lairs, ...foes[this.S.player.team]].filter(
      ({ at, r }) => farFrom([to[0], 0, to[1]], at) > r && farFrom(from, at) > r,
    );
    for (let at = 0; at < patience; at += step) {
      const { mv, team, fight } = this.S.player;
      // Stalking may leave him bent; walking somewhere straightens him again.
      mv.crouch = false;
      const options = { sprint: mv.stamina > 30, reach, avoid };
      const way = steer({ mv, brain: this.brain, team }, to, step, this.S, this.play.W, options);
      if (!way) return true;
      this.act(way);
      // Wounds are dressed on the way, but not while a bandage is already being put on.
      if (bleeding(fight) && !fight.binding) Acts.bandage(this.play);
    }
    const { pos } = this.S.player.mv;
    this.note(`не дойти до ${to.map(Math.round).join(', ')} от ${[pos[0], pos[2]].map(Math.round).join(', ')}`);
    return false;
  }

  /** Whether others would ask there what one wants. */
  private isFoes([x, z]: Spot): boolean {
    // The margin of 30 is added to the radius: for an elf the circle of 130 counts as foreign up
    // to 160 from its middle.
    return foes[this.S.player.team].some(({ at, r }) => Math.hypot(x - at[0], z - at[1]) < r + 30);
  }

  // ── Hunting ──

  /** Where deer are, as everybody knows. */
  private seek(): void {
    const { pos } = this.S.player.mv;
    // A herd of unknown size counts as one and is passed over, as is one of which a single deer is
    // left. The nearest of the rest is approached to within 60, near enough for hunt to choose its
    // prey.
    const herds = GROUPS.filter(
      ({ id, kind, at }) => kind === 'deer' && (fauna(this.S)[id]?.count ?? 1) > 1 && !this.isFoes(at),
    ).sort((one, other) => farFrom(pos, one.at) - farFrom(pos, other.at));
    if (herds[0]) this.goTo(herds[0].at, 60);
  }

  /** One beast, if it does not run faster. */
  hunt(): boolean {
    const { play, S } = this;
    const { player } = S;
    this.wait(1.2);
    // The first way of fighting that is not melee decides how he hunts; without one he has to go
    // at the beast by hand.
    const mode = Missile.modes(player).find((one) => one !== 'melee');
    if (!mode) return this.slay();
    Acts.pickMode(play, [mode]);
    for (let tries = 0; tries < 14; tries++) {
      const prey = this.prey();
      if (!prey) return false;
      const far = mode === 'taxe' ? 9 : 22;
      // Throwing axes need him within 9, other missiles within 22. A stalk that fails uses up one
      // of the 14 tries, and the next try chooses its prey anew.
      if (apart(prey.mv.pos, player.mv.pos) > far && !this.stalk(prey, far)) continue;
      this.shoot(prey, mode);
      // Only the carcass of the beast he shot at counts, so an animal killed by someone else is
      // not taken for his.
      const carcass = S.carcasses.find(({ id }) => id === prey.id);
      if (carcass) return this.skin(carcass);
    }
    return false;
  }

  /**
   * Leaves out owned beasts, those that fly, those on ground where he is not welcome and those
   * that yield nothing, then takes the one with the highest worth. Undefined means that nothing is
   * left to hunt.
   */
  private prey(): Beast | undefined {
    const { beasts, player } = this.S;
    return beasts
      .filter(({ beast, owner, mv }) => !owner && !SPECIES[beast]!.fly && !this.isFoes([mv.pos[0], mv.pos[2]]))
      .filter(({ beast }) => SPECIES[beast]!.yield.length > 0)
      .sort((one, other) => this.worth(other, player.mv.pos) - this.worth(one, player.mv.pos))[0];
  }

  /**
   * Price against distance, so a near hare can beat a far deer: goods worth 60 give 60 / (40 + 20)
   * = 1 at 20 away, but 60 / 240 = 0.25 at 200. The 40 keeps very near beasts from outweighing
   * everything. Wolves, bears and boars get −1 and come after whatever has a price.
   */
  private worth({ beast, mv }: Beast, from: Place): number {
    const value = SPECIES[beast]!.yield.reduce((sum, [id, n]) => sum + Econ.baseOf(id) * n, 0);
    const isGrim = beast === 'wolf' || beast === 'bear' || beast === 'boar';
    return isGrim ? -1 : value / (40 + apart(mv.pos, from));
  }

  /**
   * Answers true as soon as the prey is within range or down, and false after 80 seconds.
   */
  private stalk(prey: Beast, far: number): boolean {
    const { mv } = this.S.player;
    this.brain = { path: null };
    for (let at = 0; at < 80; at += step) {
      const d = apart(prey.mv.pos, mv.pos);
      if (d < far || prey.fight.down) return true;
      // Grass rustles less under slow feet, and a bent back does not stand against the sky.
      mv.crouch = d < 75;
      // He aims for a point well inside the range, 17.6 for a range of 22, so that a prey drifting
      // off does not leave him standing just outside it.
      const way = steer({ mv, brain: this.brain }, [prey.mv.pos[0], prey.mv.pos[2]], step, this.S, this.play.W, {
        reach: far * 0.8,
        walk: d < 60,
      });
      // When steer has nothing to add, an empty step still lets time pass, and the prey may move.
      this.act(way ?? {});
    }
    return false;
  }

  private shoot(prey: Beast, mode: 'bow' | 'crossbow' | 'javelin' | 'taxe' | 'melee'): void {
    const { player } = this.S;
    // The entry for melee only completes the table; hunt sends a hunter without missiles to slay
    // instead.
    const { speed } =
      MISSILES[{ bow: 'arrow', crossbow: 'bolt', javelin: 'javelin', taxe: 'taxe', melee: 'arrow' }[mode]]!;
    player.mv.crouch = false;
    // An unloaded crossbow is loaded first, and the wait gives that time to finish; otherwise the
    // shot below would have nothing to send off.
    if (mode === 'crossbow' && !player.fight.loaded) {
      Missile.press(player);
      this.wait(5);
    }
    for (let at = 0; at < 1.3; at += step) {
      // Flight time, used to aim where the beast will be. At distance 20 and speed 40 the missile
      // needs half a second, so half of the velocity is added to the position. The aim is worked
      // out anew in each step, as both may move.
      const lead = apart(prey.mv.pos, player.mv.pos) / speed;
      const to: Place = [
        prey.mv.pos[0] + prey.mv.vel[0] * lead,
        prey.mv.pos[1] + SPECIES[prey.beast]!.body.high * 0.75,
        prey.mv.pos[2] + prey.mv.vel[2] * lead,
      ];
      const { yaw, pitch } = ballistic(player.fight.aim.eye, to, speed);
      // The button is held for 1.2 seconds and let go for the last tenth, still with the aim on
      // the prey, since letting go is what looses the shot.
      this.act({ yaw, pitch, strike: at < 1.2 });
    }
    // The missile needs time to arrive before hunt looks for a carcass.
    this.wait(1);
  }

  /** Somebody without anything to shoot waits for a boar, who comes by himself. */
  private slay(): boolean {
    const { player } = this.S;
    const prey = this.prey();
    if (!prey) return false;
    for (let at = 0; at < 90 && !prey.fight.down && !player.fight.down; at += step) {
      const d = apart(prey.mv.pos, player.mv.pos);
      const yaw = Math.atan2(prey.mv.pos[0] - player.mv.pos[0], player.mv.pos[2] - prey.mv.pos[2]);
      // The button changes every half second, down from 0 to 0.5 and up from 0.5 to 1, because a
      // blow falls only when it is let go. Inside 1.3 he stops walking, so that he does not run
      // past the beast.
      this.act({ yaw, pitch: -0.5, fwd: d > 1.3 ? 1 : 0, sprint: true, strike: d < 2 && Math.floor(at * 2) % 2 === 0 });
    }
    const carcass = this.S.carcasses.find(({ id }) => id === prey.id);
    return carcass ? this.skin(carcass) : false;
  }

  private skin(carcass: State['carcasses'][number]): boolean {
    // A carcass that cannot be reached in 90 seconds is given up, and the hunt then counts as
    // failed.
    if (!this.goTo(carcass.at, 1.1, 90)) return false;
    Acts.startSkin(this.play, carcass);
    this.wait(6);
    if (!carcass.skinned) this.note('туша не освежёвана');
    return carcass.skinned === true;
  }

  // ── Fencing ──

  private facing(to: Place): { yaw: number; pitch: number; d: number } {
    const { eye } = this.S.player.fight.aim;
    // The lower limit of 0.3 keeps the pitch from tipping straight up or down when he stands on
    // top of his target.
    const d = Math.max(0.3, apart(eye, to));
    // Yaw 0 looks along −z and grows towards +x, hence the swapped order in the second term. The
    // pitch aims 1.2 above the given place, since people's positions are at their feet.
    return { yaw: Math.atan2(to[0] - eye[0], eye[2] - to[2]), pitch: Math.atan2(to[1] + 1.2 - eye[1], d), d };
  }

  /** One blow from a side: hold, move the hand, let go. */
  strike(to: Place, hand: Spot): void {
    // The times come from the weapon in hand. Holding lasts as long as its wind-up; then the
    // button stays up through swing and return, so when this ends he is free for the next blow.
    const { wind, swing, back } = weaponOf(this.S.player.fight.weapon);
    for (let at = 0; at < wind; at += step) this.act({ ...this.facing(to), strike: true, hand });
    for (let at = 0; at < swing + back; at += step) this.act(this.facing(to));
  }

  /** Guards the side from which the other winds up, and strikes when he rests. */
  fence(role: string): boolean {
    const sides: readonly Spot[] = [
      [0.3, 0],
      [-0.3, 0],
      [0, 0.3],
    ];
    // A strike takes many steps within one round, so the limit counts 2700 rounds and lasts longer
    // than 90 seconds once blows are struck.
    for (let blow = 0, at = 0; at < 90; at += step) {
      const foe = this.S.people.find((one) => one.role === role);
      const { player } = this.S;
      // The fight is over when the other is gone, is no longer hostile to the player, or the
      // player is down. Only in the last case is the answer false; running out of rounds gives
      // false as well.
      if (!foe || foe.fight.hostile !== 0 || player.fight.down) return !player.fight.down;
      const way = this.facing(foe.mv.pos);
      const { reach } = weaponOf(player.fight.weapon);
      // A foe whose arm is on its way back is no threat, and that is the moment to step in or
      // strike.
      const isComing = foe.fight.act && foe.fight.act.kind !== 'back' && way.d < 2.4;
      if (isComing) {
        // The guard goes to the side on which the blow would arrive, as arrivalSides tells it,
        // rather than the side from which the foe seems to swing.
        const hand = { right: [0.3, 0], left: [-0.3, 0], up: [0, 0.3], down: [0, -0.3] }[
          arrivalSides(foe, player)[0]!
        ] as Spot;
        this.act({ ...way, guard: true, hand });
      } else if (way.d > reach * 0.92) this.act({ ...way, fwd: 1, sprint: way.d > 6 });
      else this.strike(foe.mv.pos, sides[blow++ % 3]!);
    }
    return false;
  }

  /** Three sides of a straw man. */
  private lesson(): void {
    // The nearest straw man; at least one has to stand in the country, or this fails.
    const straw = this.S.people
      .filter((one) => one.kit.side === 'straw')
      .sort((a, b) => apart(a.mv.pos, this.S.player.mv.pos) - apart(b.mv.pos, this.S.player.mv.pos))[0]!;
    this.goTo([straw.mv.pos[0], straw.mv.pos[2]], 1.2);
    for (const hand of [
      [0.3, 0],
      [-0.3, 0],
      [0, 0.3],
      [0.3, 0],
      [-0.3, 0],
      [0, 0.3],
    ] as const)
      this.strike(straw.mv.pos, [...hand]);
  }

  /** The first morning, as its lines ask for it; answers how far it went. */
  morning(mercy = 'Иди, пока'): number {
    const { S } = this;
    const { tale, player } = S;
    const cook = cookOf(player.team);
    // Read afresh each time, since the talks, the fight and the lesson move the mark on while this
    // runs.
    const now = () => tale.marks.intro ?? 0;
    // Whoever comes back to it in the middle goes on where he was.
    if (now() < 2) this.lesson();
    // The fight comes before the cook's part, so a fight that leaves the mark at 2 leads on to the
    // bowl within the same call.
    if (now() === 4) {
      Acts.pickMode(this.play, ['melee']);
      for (let at = 0; at < 20 && !this.S.people.some(({ fight }) => fight.hostile === 0); at += step) this.act({});
      if (!this.fence('first')) this.note('первый же человек с дубиной сильнее');
      // The mark may have changed during the fight, and then there is nobody left to spare.
      if (now() === 4) this.talk('first', mercy);
    }
    if (now() === 2) this.talk(cook, 'Вот миска');
    // Set once; if the morning is taken up again later, the first time and goal stay.
    this.paid ??= { at: S.time, next: goalLine(this.play) };
    // Hunts until there is game in the bag. The clock stops it at 1500 seconds, so a country
    // without prey cannot hold him for good.
    while (now() === 3 && S.time < 1500 && !Econ.amount(S.player.bag, 'game')) this.hunt();
    this.talk(cook, 'Вот заяц');
    return now();
  }

  // ── In town ──

  visit(shop: string): boolean {
    const keeper = town(this.play.W.terrain).keepers.find((one) => one.shop === shop);
    if (keeper && this.goTo(keeper.stand, 0.9)) return true;
    this.note(`лавка ${shop} недоступна`);
    return false;
  }

  sellAll(shop: string): void {
    const { S } = this;
    // Goes through a copy, because each sale changes the bag. One piece is sold at a time until
    // the stack is gone or the shop's answer does not begin with the word for sold; silver itself
    // is kept.
    for (const { id } of [...S.player.bag])
      while (id !== 'silver' && Econ.buysKind(shop, id) && Econ.amount(S.player.bag, id) > 0) {
        if (!Acts.trade(this.play, 'sell', shop, id).startsWith('Продано')) break;
        this.did('sold');
      }
  }

  buy(shop: string, id: string): boolean {
    // The trade tells its outcome only in words, so a change to that message has to be made here
    // too.
    const isBought = Acts.trade(this.play, 'buy', shop, id).startsWith('Куплено');
    if (isBought) this.did('bought');
    return isBought;
  }

  /** An accident with a log saw: the left hand. */
  loseHand(): void {
    this.wait(0.1);
    sever(this.play.ring, this.S.player, 5);
    this.did('lost');
    Acts.bandage(this.play);
    // Time for the bandage to take hold before the check for bleeding.
    this.wait(8);
    if (bleeding(this.S.player.fight)) this.note('кровь не остановлена');
  }

  /** From the stump to a hook. */
  mend(): boolean {
    const { play, S } = this;
    if (!this.visit('healer')) return false;
    const healed = Econ.treat(S, S.player, 'stump', play.context);
    // A refusal matters only while some wound is still fresh; a healed stump gives the healer
    // nothing to do.
    if (!healed.ok && Object.values(S.player.kit.cut).includes('fresh')) this.note(`лекарь: ${healed.why}`);
    if (!this.visit('sharnir')) return false;
    // Nothing is missing below the elbow, so there is nothing to fit.
    if (!S.player.kit.cut.lFore && !S.player.kit.cut.rFore) return true;
    const keeper = S.people.find(({ role }) => role === 'sharnir') ?? S.people[0]!;
    const fitting = Acts.sitToFit(play, keeper, 'sharnir');
    // One place is fitted per visit, the right first. Who lacks both needs another day for the
    // left.
    const place = S.player.kit.cut.rFore ? 'rFore' : 'lFore';
    fitting.place = place;
    // Of what can be fitted now, the cheapest.
    const options = Econ.fitOptions(S, S.player, place)
      .filter(({ can }) => can)
      .sort((one, other) => one.price - other.price);
    const said = options[0] ? Acts.fitPros(play, fitting, options[0].id, options[0].how) : 'нечего ставить';
    if (S.player.kit.pros[place]) this.did('fitted');
    // The note is written only if the place is still empty after the attempt.
    return S.player.kit.pros[place] !== undefined || (this.note(`протез: ${said}`), false);
  }

  sleep(): boolean {
    const { play, S } = this;
    const beds = town(play.W.terrain).beds;
    const own = beds.filter((bed) => Econ.bedOf(S, S.player, bed) === '');
    const near = own.sort(
      (one, other) => farFrom(S.player.mv.pos, one.stand) - farFrom(S.player.mv.pos, other.stand),
    )[0];
    // A bed of his own serves if it is within 300. Otherwise he rents one at the inn, and if that
    // is refused he walks to the distant one after all.
    let bed = near && farFrom(S.player.mv.pos, near.stand) < 300 ? near : undefined;
    if (!bed && this.visit('inn')) {
      const rented = Econ.rent(S, S.player.bag, beds);
      bed = rented.ok ? beds.find(({ id }) => id === rented.bed) : near;
    }
    if (!bed || !this.goTo(bed.stand, 0.8) || !Acts.sleepIn(play, bed)) {
      this.note(`не уснуть${bed ? ` в ${bed.building}` : ''}`);
      // Whoever finds no bed walks about until it is light.
      Econ.pass(S, Econ.untilMorning(S), play.context);
      play.rested();
      return false;
    }
    this.did('slept');
    return true;
  }

  /** Finds somebody, and says one thing after the other. */
  talk(role: string, ...says: readonly string[]): boolean {
    const find = () => this.S.people.find((one) => one.role === role);
    // People walk about while he comes to them, so he looks up their place again up to six times,
    // and speaks only from within 3.
    for (let tries = 0; tries < 6; tries++) {
      const p = find();
      if (!p) break;
      this.goTo([p.mv.pos[0], p.mv.pos[2]], 2);
      if (apart(p.mv.pos, this.S.player.mv.pos) > 3) continue;
      let { replies } = speak(this.play, p);
      for (const say of says) {
        const reply = replies.find((one) => one.say.startsWith(say));
        // A missing reply is an ordinary refusal and goes without a note; the caller decides
        // whether it matters.
        if (!reply) return false;
        // A reply may bring its own follow-ups; if it brings none, the talk is opened again so
        // that the next line has something to choose from.
        replies = reply.act(this.play).replies ?? speak(this.play, p).replies;
      }
      return true;
    }
    this.note(`${role} не найден`);
    return false;
  }

  /** Work for whoever has legs and a tongue. */
  errand(id: string): boolean {
    const { giver, yes, want, title, at } = ERRANDS[id]!;
    // An errand already done, or one the giver does not offer now, is no failure and leaves no
    // note.
    if (this.S.tale.errands[id]?.state === 'done' || !this.talk(giver, 'Дело есть?', yes)) return false;
    if (want.kind === 'carry') this.talk(want.to, 'Отдать');
    else if (at) {
      this.goTo(at, 4);
      this.wait(1.2);
    }
    // Back at the giver the errand's title is the line that closes it, and whether it can be said
    // decides the outcome.
    const isDone = this.talk(giver, title);
    if (isDone) this.did('errands');
    else this.note(`${id} не сделано`);
    return isDone;
  }

  // ── A life ──

  day(): void {
    const { S } = this;
    if (Econ.refuses(S)) {
      // The town forgets by itself, but not in a day.
      this.sleep();
      return;
    }
    if (caps(S.player.kit).weapon) this.seek();
    // The ability to hold a weapon is asked again before each of the two hunts, as the first may
    // have changed it.
    for (let beast = 0; beast < 2 && caps(S.player.kit).weapon; beast++) if (this.hunt()) this.did('hunted');
    // The loss comes after the hunt and before the shops, so that the same day's earnings can go
    // towards the hook.
    if (S.day === 2) this.loseHand();
    if (this.visit('tanner')) this.sellAll('tanner');
    if (this.visit('baker')) {
      this.sellAll('baker');
      if (this.buy('baker', 'bread')) Acts.useItem(this.play, 'bread');
    }
    const ammo = { elf: 'arrow', guard: 'bolt', villain: 'throwingAxe' }[S.player.team];
    const keeper = ammo === 'throwingAxe' ? 'smith' : 'fletcher';
    // Below three he buys a single piece, not a full quiver.
    if (Econ.amount(S.player.bag, ammo) < 3 && this.visit(keeper)) this.buy(keeper, ammo);
    if (S.player.kit.cut.lFore || S.player.kit.cut.rFore) {
      // Errands are taken only until there are 75 silver, and the purse is looked at before each
      // one.
      for (const id of ['hand', 'cleaver', 'letter', 'stone'])
        if (Econ.amount(S.player.bag, 'silver') < 75) this.errand(id);
      this.mend();
    }
    this.sleep();
  }

  /** Keeps the game, and goes on from what was kept. */
  reload(): void {
    const { W } = this.play;
    // The trip through JSON text drops whatever a stored save could not hold, such as undefined
    // fields, so a state that relies on them shows up as a different end. Deeds and diary belong
    // to the dweller and stay.
    this.play = new Play(unpack(migrate(JSON.parse(JSON.stringify(pack(this.S, W)))), W), W);
  }
  get end(): string {
    return hash(pack(this.S, this.play.W));
  }
}

/**
 * The same arguments are meant to give the same life. With keeps he is reloaded after each day,
 * the last one included, so the hash is then taken from a loaded state.
 */
export function live(W: World, team: Team, days: number, keeps = false, seed = 3): Dweller {
  const one = new Dweller(W, start(W, { side: team, hero: `${team}.m`, seed }));
  for (let day = 0; day < days; day++) {
    one.day();
    if (keeps) one.reload();
  }
  return one;
}
