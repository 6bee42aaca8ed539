/*
 * Decides what the bots do. In each step think first renews the teams' minds, on every thirtieth
 * tick, then lets them chat, then gives a turn to each bot whose waiting time is over. teamThink
 * leaves the building to defend and the common plan in game.minds, and heroThink reads both. A
 * hero's turn goes down a list of urges, from survival over helping and fighting to pushing and
 * farming; the first that acts ends the turn, so the order of the calls is the order of
 * importance.
 */
import { buy, goldOf, nearShop } from '../economy.ts';
import { type Game, laneOf } from '../game.ts';
import { LANES } from '../numbers.ts';
import { glyph } from '../objectives.ts';
import { order } from '../orders.ts';
import { atkRange, canAttack, dist, isInvuln, isStunned, isTrueHero, truePlayers, unitsIn } from '../query.ts';
import type { Unit } from '../types.ts';
import { castAgainst, castEscape, castHelp, castIdle, refresh, use, useHandy, useInFight } from './cast.ts';
import {
  type Brain,
  cmd,
  context,
  creepsNear,
  estimateBurst,
  habit,
  mindOf,
  odds,
  pickPushLane,
  power,
  type Situation,
  skillOf,
  type TeamMind,
} from './know.ts';
import { accompany, defend, farmWood, grothak, pickDrops, push, runes, stayInLane, tpNear } from './plans.ts';
import { buildOf, maybeBuyback, spend } from './shop.ts';
import { closing, say, talk } from './talk.ts';

/** Once in every step of the match. */
export function think(game: Game): void {
  if (game.winner >= 0) {
    closing(game);
    return;
  }
  if (game.tickN % 30 === 0) for (const team of [0, 1]) teamThink(game, team);
  talk(game);
  for (const hero of game.heroes) {
    if (!hero.bot || hero.illusion) continue;
    const brain = (hero.brain ??= newBrain(hero)) as Brain;
    if (game.time < brain.nextThink) continue;
    // The interval varies by a fifth either way, which keeps the bots from falling into step: a
    // think value of 0.5 gives 0.4 to 0.6 seconds.
    brain.nextThink = game.time + skillOf(game, hero).think * (0.8 + 0.4 * game.rng());
    // An error costs this bot one turn and leaves the others theirs. As nextThink is already set,
    // the failing turn is not repeated on every step.
    try {
      heroThink(game, hero, brain);
    } catch (error) {
      console.error('bot error', hero.heroId, error);
    }
  }
}

/**
 * Minus infinity lets a new bot think at once, even while the clock is still below zero before the
 * horn.
 */
export const newBrain = (hero: Unit): Brain => ({
  nextThink: Number.NEGATIVE_INFINITY,
  lane: laneOf(hero.team, hero.laneRole),
  isHealing: false,
  build: buildOf(hero),
  camp: -1,
  nextWard: 0,
  saved: 0,
});

/**
 * Ranks buildings for the defence. From 3 upwards, which takes in high towers, rax and ancient,
 * the whole team is called and the glyph may be used.
 */
const weight = ({ kind, tier }: Unit) => (kind === 'ancient' ? 9 : kind === 'rax' ? 5 : tier);

export function teamThink(game: Game, team: number): void {
  const mind = (game.minds[team] ??= {
    defend: undefined,
    plan: 'lane',
    lane: 'mid',
    until: 0,
  } satisfies TeamMind) as TeamMind;
  const { time } = game;
  // Found anew each time, so a building that is no longer under attack stops calling for help.
  mind.defend = undefined;
  for (const s of game.structs) {
    if (s.dead || s.team !== team || s.kind === 'fountain' || isInvuln(game, s)) continue;
    const foes = unitsIn(
      game,
      s.x,
      s.y,
      1300,
      (one) => one.team === 1 - team && (one.kind === 'hero' || one.kind === 'creep'),
    );
    const heroes = foes.filter((one) => one.kind === 'hero' && one.vis[team]).length;
    const isStruck = time - s.lastDmgT < 5;
    // It must have been hit within the last five seconds, and one or two creeps without a visible
    // hero call nobody.
    if (!isStruck || (heroes === 0 && foes.length < 3)) continue;
    // The weightiest building wins; between equals the one found first stays.
    if (mind.defend && weight(mind.defend.s) >= weight(s)) continue;
    // A first-tier tower with two heroes seen at it asks for 3 defenders, and for 4 after fifteen
    // minutes.
    mind.defend = { s, n: weight(s) >= 3 ? 5 : Math.min(5, heroes + 1 + (time > 900 ? 1 : 0)) };
  }
  if (mind.defend && weight(mind.defend.s) >= 3 && mind.defend.s.hp < mind.defend.s.maxHp * 0.5 && game.diff > 0) {
    const isHeld = truePlayers(game, team).some((one) => !one.dead && dist(one, mind.defend!.s) < 1500);
    // A team of bots uses the glyph at once. With a human in the team they leave it alone as long
    // as a living teammate is within 1500 of the building.
    if (truePlayers(game, team).every(({ bot }) => bot) || !isHeld) glyph(game, team);
  }
  if (game.isLesson) return;
  const alive = (side: number) => truePlayers(game, side).filter(({ dead }) => !dead);
  const [own, their] = [alive(team).length, alive(1 - team).length];
  // A team with nobody alive counts as 1, so the ratio never divides by zero.
  const strength = (side: number) => alive(side).reduce((sum, one) => sum + power(one), 0) || 1;
  const ratio = strength(team) / strength(1 - team);
  const isBossUp = game.grothak !== undefined;
  // Two more alive than the others overrides a plan whose time is not up. The return below holds
  // even when nothing changes, so the timed plans wait while the advantage lasts.
  if (own - their >= 2 && time > 600) {
    // They are fewer now: this is the hour.
    const isBossTime = isBossUp && time > 1080 && own >= 4 && mind.plan === 'boss';
    if (!isBossTime && mind.plan !== 'push') change(game, mind, team, 'push', 40);
  }
  if (time < mind.until) return;
  // The first case that fits wins. Until minute 25 a push is followed by 70 seconds of laning
  // before the next one can start. A push at minute 20 lasts 55 + 20 = 75 seconds, and the extra
  // time stops growing at 60.
  if (time < 600) change(game, mind, team, 'lane', 20);
  else if (own <= 3 || ratio < 0.6) change(game, mind, team, 'rest', 18);
  else if (isBossUp && time > 1080 && own >= 4 && ratio > 1.15 && mind.plan !== 'boss' && game.rng() < 0.45)
    change(game, mind, team, 'boss', 55);
  else if (mind.plan === 'push' && time < 1500) change(game, mind, team, 'lane', 70);
  else if (ratio > 0.85) change(game, mind, team, 'push', 55 + Math.min(60, time / 60));
  else change(game, mind, team, 'lane', 45);
}

function change(game: Game, mind: TeamMind, team: number, plan: TeamMind['plan'], seconds: number): void {
  const wasPushing = mind.plan === 'push';
  mind.plan = plan;
  mind.until = game.time + seconds;
  // A push that is merely prolonged keeps its lane and is not announced again.
  if (plan === 'push' && !wasPushing) {
    mind.lane = pickPushLane(game, team);
    say(game, team, 'push');
  } else if (plan === 'boss') say(game, team, 'boss');
}

export function heroThink(game: Game, hero: Unit, brain: Brain): void {
  // Comes before the check for death, so the dead go on spending their points and gold too.
  spend(game, hero, brain);
  if (hero.dead) {
    maybeBuyback(game, hero);
    return;
  }
  if (hero.casting || hero.channel || isStunned(hero) || hero.pushFx) return;
  // An item order is left to finish. A cast is left alone in about four turns out of five, so one
  // that does not come off cannot hold him for good.
  if (hero.order?.type === 'item' || (hero.order?.type === 'cast' && game.rng() < 0.8)) return;
  const s = context(game, hero);
  if (survive(game, hero, brain, s)) return;
  if (castHelp(game, hero, s) || refresh(game, hero, s) || useHandy(game, hero)) return;
  if (fight(game, hero, s)) return;
  // No fight was worth it, or fight itself gave way to the tower, so he gets out of its reach.
  if (s.towerThreat && s.tower) {
    stepBack(game, hero, s.tower);
    return;
  }
  if (accompany(game, hero)) return;
  const mind = mindOf(game, hero.team);
  if (!mind) return;
  if (pickDrops(game, hero) || runes(game, hero)) return;
  // Stands before the team's plan, so a building under attack can pull heroes away from a push or
  // the boss.
  if (defend(game, hero, mind)) return;
  if (castIdle(game, hero, s)) return;
  if (ward(game, hero, brain)) return;
  if (mind.plan === 'boss' && game.grothak) {
    grothak(game, hero);
    return;
  }
  if (mind.plan === 'push') {
    push(game, hero, mind.lane, s);
    return;
  }
  // The plans lane and rest both end here, and so does boss once the boss is gone.
  toWork(game, hero, brain, s);
}

/** Between the battles everybody earns his money, mostly where he should not. */
function toWork(game: Game, hero: Unit, brain: Brain, s: Situation): void {
  if (game.time > 480 && !game.isLesson) {
    const creeps = creepsNear(game, hero.x, hero.y, 1500, 1 - hero.team).length;
    if (creeps === 0 && hero.pos < 4 && farmWood(game, hero, brain)) return;
    // The lane is drawn anew once in 900 ticks, at a moment shifted by the hero's id so that they
    // do not all move together. The window is 30 ticks wide because a bot does not think on every
    // tick.
    if (game.time > 720 && (game.tickN + hero.id * 7) % 900 < 30)
      brain.lane = LANES[Math.floor(habit(hero, game.tickN) * 3)] ?? 'mid';
  }
  stayInLane(game, hero, brain.lane, s);
}

const homeOf = (game: Game, hero: Unit) => {
  const [x, y] = game.map.fountain[hero.team]!;
  return { x: x + (hero.team ? -120 : 120), y: y + (hero.team ? 120 : -120) };
};

function stepBack(game: Game, hero: Unit, from: Unit): void {
  const home = homeOf(game, hero);
  const away = Math.hypot(home.x - hero.x, home.y - hero.y) || 1;
  const aside = Math.atan2(hero.y - from.y, hero.x - from.x);
  // Adds 350 towards home and 250 straight away from the danger, so he gives ground and widens the
  // distance in one move; when both point the same way he goes 600.
  cmd(game, hero, {
    type: 'move',
    x: hero.x + ((home.x - hero.x) / away) * 350 + Math.cos(aside) * 250,
    y: hero.y + ((home.y - hero.y) / away) * 350 + Math.sin(aside) * 250,
  });
}

function survive(game: Game, hero: Unit, brain: Brain, s: Situation): boolean {
  const health = hero.hp / hero.maxHp;
  const home = homeOf(game, hero);
  const isHome = Math.hypot(hero.x - home.x, hero.y - home.y) < 800;
  // Healing begins below 30 percent but ends only above 92, or above 75 away from home after 12
  // seconds without damage from a hero. With a single threshold he would turn back at 31.
  if (brain.isHealing && (health > 0.92 || (health > 0.75 && !isHome && game.time - hero.lastHeroDmgT > 12)))
    brain.isHealing = false;
  // More nerve means standing longer: with a nerve of 1 he gives way below odds of 0.55, with 1.1
  // below 0.5.
  const isOutnumbered = s.enemies.length > 0 && odds(game, hero, s) < 0.55 / skillOf(game, hero).nerve;
  const isWeak = health < (game.diff === 0 ? 0.2 : 0.3);
  // Whoever is already being healed by one of these does not start a retreat, though one already
  // begun goes on.
  const isMending = hero.status.some(({ tag }) => tag === 'pirog' || tag === 'rune_regen');
  if (isWeak && !isMending) brain.isHealing = true;
  if (!brain.isHealing && !(isOutnumbered && health < 0.8)) return false;
  // The last stand before the own house is stood.
  const ancient = game.structs.find((one) => one.kind === 'ancient' && one.team === hero.team);
  if (ancient && dist(hero, ancient) < 1500 && s.enemies.length > 0 && health > 0.35 && s.allies.length >= 1)
    return false;
  const foe = s.enemies.sort((a, b) => dist(hero, a) - dist(hero, b))[0];
  if (foe && dist(hero, foe) < 650) {
    // A sure kill goes before flight: against a foe with 500 health his burst must be estimated
    // above 650. Only then come the escapes, and last a spell at the pursuer.
    if (estimateBurst(game, hero, foe) > foe.hp * 1.3 && castAgainst(game, hero, foe, s, true)) return true;
    if (castEscape(game, hero) || use(game, hero, ['escape', 'save'], { x: hero.x, y: hero.y, target: hero }))
      return true;
    if (castAgainst(game, hero, foe, { ...s, enemies: [foe] }, true)) return true;
  }
  if (refresh(game, hero, s)) return true;
  if (!foe && health < 0.4 && !isHome && tpNear(game, hero, home.x, home.y)) return true;
  if (isHome && health < 0.92) return cmd(game, hero, { type: 'move', ...home });
  return cmd(game, hero, { type: 'move', ...home });
}

function fight(game: Game, hero: Unit, s: Situation): boolean {
  if (!s.enemies.length) return snipeAway(game, hero);
  const { nerve } = skillOf(game, hero);
  const chance = odds(game, hero, s);
  const target = s.enemies
    .filter((one) => canAttack(game, hero, one))
    .sort((a, b) => worth(hero, a) - worth(hero, b))[0];
  if (!target) return false;
  const away = dist(hero, target);
  // Allies within 900 of the target count with 70 percent of their burst: two with 500 each add
  // 700.
  const together = s.allies
    .filter((one) => dist(one, target) < 900)
    .reduce((sum, one) => sum + estimateBurst(game, one, target) * 0.7, 0);
  const canKill = estimateBurst(game, hero, target) + together > target.hp && chance > 0.6;
  const isBrawl = game.time - Math.max(hero.lastHeroDmgT, target.lastHeroDmgT) < 3 && chance > 0.8 * nerve;
  // Within 1300 there are three ways into a fight: a kill in reach, a brawl already going on, or
  // clearly better odds. In the first eight minutes better odds also need a target below half
  // health.
  const isFight =
    away < 1300 &&
    (canKill || isBrawl || (chance > 1.35 * nerve && (game.time > 480 || target.hp < target.maxHp * 0.5)));
  // Asked before the decision to fight counts, so a spell may go out even when he does not commit
  // himself.
  if (castAgainst(game, hero, target, s, isFight)) return true;
  if (!isFight) return false;
  // He does not follow a healthy target under its tower; returning false lets heroThink step back
  // from that tower instead.
  if (s.towerThreat && target.hp > target.maxHp * 0.25 && s.tower && dist(target, s.tower) < 800) return false;
  if (useInFight(game, hero, target, s)) return true;
  // Whoever shoots keeps away from those who do not.
  const isShooter = hero.stats.range > 300 && game.diff > 1;
  // Waits until his own attack is done, so that stepping back does not cost him the shot.
  if (isShooter && target.stats.range < 200 && away < 260 && hero.attack?.isDone) {
    stepBack(game, hero, target);
    return true;
  }
  if (away > atkRange(hero, target) + 900) return false;
  return cmd(game, hero, { type: 'attack', target });
}

/**
 * The lowest sum is attacked first. 500 health, 5 armor and a distance of 200 make 780, which goes
 * before 300 health without armor at 700, which makes 930. The 900 on illusions puts real heroes
 * first.
 */
const worth = (hero: Unit, one: Unit) =>
  one.hp + one.stats.armor * 20 + dist(hero, one) * 0.9 + (one.illusion ? 900 : 0);

/** Somebody far away is nearly dead, and there is a spell for that. */
function snipeAway(game: Game, hero: Unit): boolean {
  if (hero.heroId !== 'farsel') return false;
  const seen = game.heroes.filter(
    (one) => one.team !== hero.team && !one.dead && isTrueHero(one) && one.vis[hero.team] && dist(one, hero) < 4000,
  );
  // Stops at the first target a spell goes out against. The situation is made up for that target
  // alone, since the real one holds no enemies here.
  return seen.some((target) =>
    castAgainst(game, hero, target, { enemies: [target], allies: [], tower: undefined, towerThreat: false }, false),
  );
}

/** Whoever cannot be seen has been heard of all the same. */
const hides = ({ def, items }: Unit) =>
  def.id === 'twinnow' || def.id === 'minewright' || items.some((item) => item?.id === 'sheet');

/** Eyes at the river; those who have to buy them never thank themselves. */
function ward(game: Game, hero: Unit, brain: Brain): boolean {
  if (hero.pos < 4 || game.time < brain.nextWard || game.isLesson) return false;
  const slot = hero.items.findIndex((item) => item?.id === 'obs' || item?.id === 'sentry');
  if (slot < 0) {
    if (nearShop(game, hero) && goldOf(hero) > 200 && hero.items.includes(undefined)) {
      const areHiding = game.heroes.some((one) => one.team !== hero.team && hides(one));
      buy(game, hero, areHiding && hero.pos === 5 ? 'sentry' : 'obs');
      if (areHiding && hero.pos === 4 && !hero.items.some((item) => item?.id === 'dust')) buy(game, hero, 'dust');
      if (areHiding && hero.pos === 4 && goldOf(hero) > 2600) buy(game, hero, 'gem');
    }
    // Buying takes no walking, so the turn goes on to the team's plan.
    return false;
  }
  // Positions 4 and 5 take different rune spots, so the two do not ward the same one.
  const [x, y] = game.map.powerRunes[hero.pos - 4]!;
  const spot: [number, number] = [x + (hero.team ? 250 : -250), y + (hero.team ? -250 : 250)];
  if (Math.hypot(spot[0] - hero.x, spot[1] - hero.y) > 3500) return false;
  brain.nextWard = game.time + 330;
  return order(game, hero, { type: 'item', slot, x: spot[0], y: spot[1] });
}
