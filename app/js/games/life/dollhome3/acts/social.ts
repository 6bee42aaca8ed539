/*
 * Registers one soc_ action for each row of SOCIALS, plus two hidden actions that the partner runs
 * as his half of the scene. The sim walks up, a partner who is neither seated nor lying gets his
 * half queued, and one roll settles whether it goes well. Then finish changes the bond, memories
 * and moods, and hands a success to outcomes for its lasting effects. The two halves are separate
 * scripts that meet through shared state: engage and the host's queue. Bed scenes skip the roll
 * and count as gone well.
 */
import { bySex } from '#lib/by-sex.ts';
import { type Action, bedSpots, defAct, type Options, type Script } from '../rules/action.ts';
import type { Rel } from '../rules/bonds.ts';
import { divorce, findBedFor, marry, moveIn, tryForBaby } from '../rules/family.ts';
import type { Game } from '../rules/game.ts';
import { bringPie, comeIn, sendHome } from '../rules/guests.ts';
import { jealousy, mayLove, revealTrait, socialTest } from '../rules/people.ts';
import type { Sim } from '../rules/sim.ts';
import { gainSkill } from '../rules/wishes.ts';
import type { Ob } from '../rules/world.ts';
import { OBJECTS } from '../tables/objects.ts';
import { SOCIALS, type Social, TOPICS } from '../tables/socials.ts';
import { TRAITS } from '../tables/traits.ts';
import { adjTilesSim } from './town.ts';

/** How surely it goes well between these two. */
function chanceOf(game: Game, a: Sim, b: Sim, social: Social): number {
  // Strangers without a bond count as 0. With ease 0.5, v 40, charisma 5 and mood 42 the sum is
  // 0.5 + 0.1 + 0.09 + 0.1 = 0.79, and two shared traits lift it to 0.85.
  const v = game.bonds.peek(a, b)?.v ?? 0;
  let chance = social.ease + v / 400 + a.skillLevel('charisma') * 0.018 + b.mood / 420;
  if (a.hasReward('attractive')) chance += 0.12;
  if (a.hasMood('smelly')) chance -= 0.15;
  if (social.romance) chance += (b.has('romantic') || b.has('flirty') ? 0.12 : 0) - (b.has('unflirty') ? 0.35 : 0);
  // The gossip trait wins over good when someone has both; cheerful and grumpy work the same way
  // below.
  if (social.cat === 'gossip') chance += b.has('gossip') ? 0.15 : b.has('good') ? -0.08 : 0;
  if (social.cat === 'funny') chance += b.has('cheerful') ? 0.12 : b.has('grumpy') ? -0.15 : 0;
  const shared = a.traits.filter((trait) => b.traits.includes(trait)).length;
  // The clamp comes last, so no pile of bonuses makes the roll certain and no pile of penalties
  // makes it hopeless.
  return Math.max(0.04, Math.min(0.99, chance + shared * 0.03));
}

/** Gets the other's attention; he stays seated if he sits. */
function* approach(a: Action, sim: Sim, other: Sim): Script<boolean> {
  const { game } = a;
  // The other may wander off while the sim walks, so the target tiles are worked out afresh on
  // each of three tries.
  for (let attempt = 0; attempt < 3; attempt++) {
    if (!other.isThere || a.cancelled) return a.fail();
    const beside = game.world.objects.get(other.seatOf ?? 0);
    const width = beside ? OBJECTS[beside.t]!.size[0] : 0;
    // They sit down together where there is room.
    if (beside && width > 1 && OBJECTS[beside.t]!.seat && other.lieH === 0 && sim.seatOf !== beside.id) {
      if (yield* a.sitOn(beside, 'sit')) return true;
      // Failing to get a seat doesn't fail the approach: ok is set back and the sim goes on to
      // walk up instead.
      a.ok = true;
    }
    // A sim who already sits within 2.6 tiles talks from his seat rather than getting up to walk.
    if (sim.seatOf !== null && Math.hypot(sim.x - other.x, sim.y - other.y) < 2.6) return true;
    if (!(yield* a.walk(adjTilesSim(game, other), { noCar: true }))) return a.fail();
    if (Math.hypot(sim.x - other.x, sim.y - other.y) < 2.3) return true;
  }
  return a.fail();
}

defAct('soc_join', {
  name: 'Слушать',
  icon: 'm_talk',
  hidden: true,
  *run(a, sim, host: Sim) {
    // The host waits for this sim's engage to point at him, so attending comes before any waiting
    // here.
    sim.attend(host.id);
    try {
      // The talk lasts while the host is engaged with this sim and his front action targets him.
      // When the host finishes, is cancelled or turns to someone else, this goes false and the
      // listener is released.
      const isHosting = () => host.engage === sim.id && host.queue[0]?.target === sim && !host.dead;
      for (let waited = 0; waited < 6 && !isHosting(); ) {
        if (a.cancelled) return false;
        waited += yield* a.tick();
      }
      a.face(host.x, host.y);
      while (isHosting() && !a.cancelled) yield* a.tick();
    } finally {
      // Lets go only if still engaged with this host, so that an engagement with somebody else is
      // left alone.
      if (sim.engage === host.id) sim.letGo();
    }
    return true;
  },
});

defAct('woohoo_join', {
  name: 'Побыть вдвоём',
  icon: 'm_heart',
  hidden: true,
  *run(a, sim, bed: Ob, opt: Options) {
    const { game } = a;
    const host = opt.host as Sim;
    const spots = bedSpots(game.world, bed);
    // The host lies on the first spot, so the partner takes the second, or shares the first where
    // the bed has just one.
    const spot = spots[1] ?? spots[0]!;
    if (!(yield* a.lieAt(bed, spot, 'woohoo'))) return false;
    sim.veil();
    const isOn = () => game.dollhome.has(host.id) && !host.dead && host.queue[0]?.key.startsWith('soc_') === true;
    // Thirty outlasts the host's loop of 26, leaving a little slack for him to lie down, and also
    // frees the partner if the host never finishes.
    for (let waited = 0; waited < 30 && isOn(); ) waited += yield* a.tick();
    sim.veil(false);
    yield* a.standUp();
    return true;
  },
});

function* together(a: Action, sim: Sim, other: Sim): Script<boolean> {
  const { game } = a;
  const bed = findBedFor(game, sim, other);
  if (!bed) {
    game.tip(sim, 'Нужна кровать на двоих');
    return a.fail();
  }
  // The partner's current doings are stopped first, so that the queued half can start at once.
  game.agenda.hardStop(other);
  game.agenda.queueFront(other, 'woohoo_join', bed, { host: sim });
  if (!(yield* a.lieAt(bed, bedSpots(game.world, bed)[0]!, 'woohoo'))) return false;
  sim.veil();
  bed.st.woohoo = true;
  game.sound('lullaby', sim);
  try {
    yield* a.loop(26, (dt) => {
      for (const one of [sim, other]) {
        // Over the full 26 each of them gains 39 fun and 39 social.
        one.addNeed('fun', 1.5 * dt);
        one.addNeed('social', 1.5 * dt);
      }
      if (game.chance(0.2 * dt)) game.fx('heart', sim, undefined, 2);
    });
  } finally {
    // Runs on cancellation too; otherwise the sim would stay veiled and the bed marked as in use.
    sim.veil(false);
    delete bed.st.woohoo;
  }
  yield* a.standUp();
  return true;
}

/** A deed that went well. */
interface Deed {
  game: Game;
  sim: Sim;
  other: Sim;
  rel: Rel;
  /**
   * The same object as rel.flags, so an outcome changes the bond by writing here.
   */
  flags: Rel['flags'];
  told(text: string, icon: string): void;
}

const courted = (deed: Deed): void => {
  const { rel, flags } = deed;
  // finish has already added this deed's change to v. At 25 only the crush is set; at 31 both
  // flags are.
  if (rel.v > 20) flags.crush = true;
  if (rel.v > 30) flags.romance = true;
};

const played = (deed: Deed): void => {
  const { game, other } = deed;
  game.note(other, { k: 'played_with' });
};

const confided = (deed: Deed): void => {
  const { game, sim, other, told } = deed;
  const learnt = revealTrait(game, sim, other);
  // When nothing new is learnt no message appears; a trait missing from TRAITS is shown by its
  // key.
  if (learnt)
    told(
      `${sim.first} теперь знает, какой человек ${other.first}: «${learnt.map((trait) => TRAITS[trait]?.name ?? trait).join('», «')}».`,
      'm_ear',
    );
};

/** What else comes of it. */
const outcomes: Readonly<Record<string, (deed: Deed) => void>> = {
  flirt: courted,
  admire: courted,
  love_letter: courted,
  flowers: courted,
  confess: ({ flags }) => {
    flags.romance = true;
  },
  first_kiss: ({ sim, other, flags }) => {
    flags.romance = true;
    flags.kissed = true;
    for (const one of [sim, other]) one.count('firstKisses');
  },
  go_steady: ({ sim, other, flags, told }) => {
    flags.steady = true;
    // Clears the mark of an earlier break-up, so the pair isn't both steady and ex.
    delete flags.ex;
    told(`${sim.first} и ${other.first} теперь вместе. Скамейка узнала раньше.`, 'm_heart');
  },
  propose: ({ other, flags, told }) => {
    flags.engaged = true;
    told(`${other.first} говорит «да». Кольцо великовато, зато не потеряется.`, 'm_ring');
  },
  wed: ({ game, sim, other }) => {
    marry(game, sim, other);
  },
  woohoo: ({ game, sim, other }) => {
    for (const one of [sim, other]) game.note(one, { k: 'woohoo' });
  },
  try_baby: ({ game, sim, other }) => {
    for (const one of [sim, other]) game.note(one, { k: 'woohoo' });
    tryForBaby(game, sim, other);
  },
  break_up: ({ sim, other, flags, told }) => {
    // The kissed flag stays, and finish still reads it when a later advance is turned down.
    for (const flag of ['steady', 'romance', 'engaged', 'crush']) delete flags[flag];
    flags.ex = true;
    told(`${sim.first} и ${other.first} больше не вместе. Зубную щётку вернули по почте.`, 'm_broken');
  },
  divorce: ({ game, sim, other }) => {
    divorce(game, sim, other);
  },
  best_friends: ({ flags }) => {
    flags.bff = true;
  },
  move_in: ({ game, sim, other }) => {
    // The other goes first here, unlike in the marry and divorce calls.
    moveIn(game, other, sim);
  },
  ask_stay: ({ other }) => {
    // Adds to the present end of the visit, so asking twice gives 1200; someone who isn't visiting
    // is unaffected.
    if (other.visitor) other.visitor.until += 600;
  },
  invite_in: ({ game, sim, other }) => {
    if (other.visitor) comeIn(game, sim, other);
    if (other.visitor?.wagon && game.wagonCake) bringPie(game, other);
  },
  say_goodbye: ({ game, other }) => {
    sendHome(game, other);
  },
  borrow: ({ game, sim, other }) => {
    // Five per cent of the lender's funds, at most 150: funds of 2000 give 100, and 3000 or more
    // give 150. Below 10 it rounds to 0 and no money moves.
    const amount = Math.min(150, Math.round((game.hh(other)?.funds ?? 0) * 0.05));
    const lender = game.hh(other);
    if (lender && amount > 0) {
      lender.funds -= amount;
      game.earn(sim, amount, 'до среды');
    }
  },
  give_gift: ({ other }) => {
    other.inv.push({ k: 'collect', c: 'shell_pink' });
  },
  help_homework: ({ other }) => {
    const item = other.inv.find(({ k }) => k === 'homework');
    // Progress stops at 1: 0.3 becomes 0.9, while 0.5 becomes 1.
    if (item) item.p = Math.min(1, Number(item.p) + 0.6);
  },
  peekaboo: played,
  tag: played,
  fairy_tale: played,
  toss: played,
  ask_traits: confided,
  deep_talk: confided,
  secret: confided,
};

function outcome(game: Game, key: string, sim: Sim, other: Sim): void {
  const rel = game.bonds.of(sim, other);
  const told = (text: string, icon: string) =>
    game.notify(text, { sim: game.isActive(sim) ? sim : other, icon, minor: true });
  // Keys without an entry have no lasting effect beyond what finish does.
  outcomes[key]?.({ game, sim, other, rel, flags: rel.flags, told });
  // Small talk reveals a trait by luck, and unlike confided it sends no message about it from
  // here.
  if (['chat', 'interests', 'gossip', 'joke'].includes(key) && game.chance(0.3)) revealTrait(game, sim, other);
}

export function defineSocials(): void {
  for (const [key, social] of Object.entries(SOCIALS)) {
    defAct(`soc_${key}`, {
      name: social.name,
      icon: social.icon,
      test: (sim, other: Sim, game) => socialTest(game, sim, other, key) ?? false,
      *run(a, sim, other: Sim) {
        const { game } = a;
        if (!(yield* approach(a, sim, other))) return false;
        // Checked again after the walk, since things may have changed since the action was chosen.
        if (social.romance && !mayLove(game, sim, other)) return a.fail();
        sim.attend(other.id);
        try {
          if (key === 'woohoo' || key === 'try_baby') {
            if (!(yield* together(a, sim, other))) return false;
          } else {
            // Free means an empty queue or a self-chosen action outside this list. Otherwise only
            // an action marked soft gives way; for the rest the sim thinks of a clock and fails.
            const isFree =
              !other.queue[0] ||
              (other.queue[0].auto &&
                !['sleep', 'use_toilet', 'go_work', 'go_school', 'panic'].includes(other.queue[0].key));
            // Whoever sits, eats or watches goes on with it while he listens.
            const staysThere = other.seatOf !== null || other.lieH > 0;
            if (!staysThere && (isFree || other.queue[0]?.def.soft)) game.agenda.queueFront(other, 'soc_join', sim);
            else if (!staysThere) {
              a.think('m_clock', 3);
              return a.fail();
            }
            // Gives the listener up to 6 to start his half, then goes on regardless. Seated or
            // lying partners have no half to wait for.
            for (let waited = 0; !staysThere && other.engage !== sim.id && waited < 6; ) {
              if (a.cancelled) return false;
              waited += yield* a.tick();
            }
            game.arrived(sim); // The other may have stopped in the same place.
            a.face(other.x, other.y);
            if (!staysThere) other.turnTo(sim.x, sim.y);
            const isSeated = sim.seatOf !== null;
            // Must be read before finish, which marks the two as met.
            const isFirstWord = !social.mean && !game.bonds.peek(sim, other)?.met;
            // Settled once, before the animations, so that the reactions shown agree with what
            // finish applies.
            const goesWell =
              game.luck() < chanceOf(game, sim, other, social) || (isFirstWord && sim.flags.ch_charisma === true);
            const [mine, theirs] = social.anim;
            const before = { x: sim.x, y: sim.y };
            const isClose = !staysThere && !isSeated && near.has(mine);
            if (isClose) yield* stepUp(a, sim, other);
            const show = (one: Sim, anim: string) => {
              if (one.seatOf !== null) {
                // Eating and watching animations are kept. Someone standing is moved only when the
                // animation differs, because this is called on every tick of the loop.
                if (!one.anim.startsWith('sit_eat') && !one.anim.startsWith('sit_watch')) one.move('sit_talk');
              } else if (one.anim !== anim) one.move(anim);
            };
            show(sim, mine);
            if (!staysThere) show(other, 'listen');
            game.sound(social.mean ? 'babble_angry' : 'babble', sim);
            let turn = 0;
            const minutes = social.minutes;
            yield* a.loop(minutes, (dt, total) => {
              for (const one of [sim, other]) {
                // Needs are paid per tick, so a talk cut short still keeps its share. A friendly
                // talk of 10 minutes gives each 15 social.
                one.addNeed('social', (social.mean ? 0.3 : 1.5) * dt);
                one.addNeed('fun', (social.cat === 'funny' && goesWell ? 1.2 : social.mean ? -0.3 : 0.25) * dt);
              }
              // The reaction waits until about a third has passed: after 3.5 minutes of a
              // 10-minute talk.
              if (total > minutes * 0.35 && !staysThere)
                show(other, goesWell ? theirs : social.mean ? theirs : 'shake_head');
              if (game.chance(0.5 * dt)) {
                // Turns alternate, beginning with the sim.
                const speaker = turn++ % 2 ? other : sim;
                const icon = minutes > 8 && game.chance(0.7) ? game.pickLuck(TOPICS) : social.icon;
                speaker.speech = { icon, until: game.t + 1.6 };
                game.sound(social.mean ? 'babble_angry' : 'babble', speaker);
              }
            });
            if (isClose) yield* a.glide(before.x, before.y, undefined, 0.3);
            // Leaving before finish means that a cancelled talk changes neither bond nor memories.
            if (a.cancelled) return false;
            finish(game, sim, other, key, social, goesWell);
            if (isSeated) yield* a.standUp();
            return true;
          }
          finish(game, sim, other, key, social, true);
          return true;
        } finally {
          sim.letGo();
        }
      },
    });
  }
}

/** For these two stand closer than to talk. */
const near = new Set([
  'kiss',
  'hug',
  'slow_dance',
  'hold_hands',
  'whisper',
  'lean_in',
  'pat',
  'handshake',
  'slap',
  'fight',
]);

function* stepUp(a: Action, sim: Sim, other: Sim): Script {
  const [dx, dy] = [sim.x - other.x, sim.y - other.y];
  const away = Math.hypot(dx, dy);
  const isOpen = a.game.world.canStep(
    Math.floor(sim.x),
    Math.floor(sim.y),
    Math.floor(other.x),
    Math.floor(other.y),
    sim.lv,
  );
  // Stops 0.46 from the other on the line between them: from 1.2 away he glides 0.74. At 0.5 or
  // nearer he stays put, which also avoids dividing by zero, and a blocked step keeps him where he
  // is.
  if (away > 0.5 && away < 1.6 && isOpen)
    yield* a.glide(other.x + (dx / away) * 0.46, other.y + (dy / away) * 0.46, undefined, 0.5);
}

function finish(game: Game, sim: Sim, other: Sim, key: string, social: Social, goesWell: boolean): void {
  const before = game.bonds.peek(sim, other)?.met ?? false;
  game.bonds.meet(sim, other);
  gainSkill(game, sim, 'charisma', social.minutes * 0.55);
  // Counted before this talk is noted, so the first time gives 0 and the full gain.
  const lately = sim.memory
    .slice(-8)
    .filter((one) => one.k === 'social' && one.what === key && one.who === other.id).length;
  // Repeats wear off: a gain of 10 with two of the same among the last eight memories gives 10 ×
  // 0.49 = 4.9. Mean deeds and negative gains use gain even on failure; other failures cost the
  // full loss.
  const change = goesWell || social.mean || social.gain < 0 ? social.gain * 0.7 ** lately : -social.loss;
  game.bonds.add(sim, other, change + (before ? 0 : 2));
  game.note(sim, { k: 'social', what: key, who: other.id, ok: goesWell });
  game.note(other, { k: 'heard', what: key, who: sim.id, ok: goesWell });
  game.fx(change >= 0 ? 'plus' : 'minus', other, undefined, 2, change >= 0);
  if (goesWell) {
    if (social.mood) sim.addMood(social.mood, game.t);
    if (social.otherMood) other.addMood(social.otherMood, game.t);
    outcome(game, key, sim, other);
  } else if (social.romance) {
    sim.addMood('rejected', game.t);
    // A partner who has kissed the sim before isn't embarrassed by the advance.
    if (!game.bonds.peek(sim, other)?.flags.kissed) other.addMood('embarrassed', game.t, 60);
  } else if (social.cat === 'gossip' && game.chance(0.3)) {
    // Somebody always passes it on.
    const third = [...game.dollhome.values()].find(
      (one) => one !== sim && one !== other && !one.dead && !one.svc && game.chance(0.08),
    );
    // The first sim to pass an 8% roll hears of it, so often nobody does. With ten candidates the
    // chance is about 57%, or 17% after the 30% roll above.
    if (third) third.addMood('gossiped_about', game.t), game.bonds.add(third, sim, -6);
  }
  // Runs whether or not the advance went well.
  if (social.romance) jealousy(game, sim, other);
}
