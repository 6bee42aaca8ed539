/*
 * Decides what monsters do: who notices the hero, and what each one does once awake. think runs
 * the timers, holds back whoever is stunned, busy or afraid, and then hands over to the mind for
 * the monster's kind; bosses have a second table by id. Minds choose among walking, striking,
 * shooting, calling and jumping away. Shots and calls are only set up here as an action whose fn
 * does the work later, and they share one timer, cool, so one delays the other.
 */
import { MONSTERS } from '../tables/monsters.ts';
import { beginStep, face, monsterMelee, spawnProj, stepAway, summonAt, teleportMonster, wake } from './fight.ts';
import type { Game } from './game.ts';
import { cheb, DIRS8, shotClear, tile } from './level.ts';
import { openCoffin } from './things.ts';
import type { Monster } from './types.ts';

/**
 * Those with such a look cannot open doors.
 */
const handless: ReadonlySet<string> = new Set(['bat', 'rat', 'slime', 'spider', 'hound', 'mushroom']);

/** One step nearer to the hero, around those who stand in the way. */
function chase(game: Game, monster: Monster): boolean {
  const { level, rng } = game;
  const field = game.heroField;
  const { tx, ty } = monster;
  // The field holds steps to the hero for each tile, negative where no way leads, so walking means
  // going down in it.
  const own = field[ty * level.w + tx]!;
  if (own < 0) return false;
  let best: readonly [number, number] | undefined;
  let least = own + (rng.chance(0.3) ? 1 : 0); // Somebody who is stuck tries the flank.
  for (const [dx, dy] of DIRS8) {
    const [x, y] = [tx + dx, ty + dy];
    const steps = level.inb(x, y) ? field[y * level.w + x]! : -1;
    // From a tile at 5 a step must normally lead to 4 or less; with the raised bound another 5
    // will do. Each tile accepted lowers the bound for the rest.
    if (steps < 0 || steps >= least) continue;
    // Opening the door takes the whole turn, even if a free tile was found before it. Doors are
    // opened only straight on, never diagonally.
    if (level.get(x, y) === tile.DOOR) {
      if (handless.has(monster.look) || (dx && dy)) continue;
      game.openDoor(x, y);
      return true;
    }
    if (!level.free(x, y) || !level.cornerOk(tx, ty, dx, dy)) continue;
    best = [x, y];
    least = steps;
  }
  if (best) beginStep(game, monster, best[0], best[1], monster.speed);
  return best !== undefined;
}

function wander(game: Game, monster: Monster): void {
  // One try only: if the chosen tile is taken or cuts a corner, the monster stays where it is.
  const [dx, dy] = game.rng.pick(DIRS8);
  const [x, y] = [monster.tx + dx, monster.ty + dy];
  if (game.level.free(x, y) && game.level.cornerOk(monster.tx, monster.ty, dx, dy))
    beginStep(game, monster, x, y, monster.speed);
}

const seesHero = ({ level, hero }: Game, monster: Monster) => shotClear(level, monster, hero);

/** Throws what its kind throws; a fan of several when `spread` says so. */
function shoot(game: Game, monster: Monster, pause: number, spread = 1): void {
  const { hero } = game;
  // Only kinds with a shot in their table may come here.
  const [kind, element] = MONSTERS[monster.id]!.shot!;
  face(monster, hero.tx, hero.ty);
  // The pause starts with the gesture, not when the shot leaves.
  monster.cool = pause;
  monster.action = {
    kind: kind === 'arrow' ? 'attack' : 'cast',
    t: 0,
    dur: monster.atkTime,
    hitAt: 0.6,
    fn: () => {
      game.sfx('shoot', { kind });
      // Aims when fn runs, so a hero who has moved since the gesture began is aimed at where he
      // stands now.
      const angle = Math.atan2(hero.ty - monster.ty, hero.tx - monster.tx);
      for (let shot = 0; shot < spread; shot++) {
        // Spreads the fan evenly about the middle: three shots go at −0.28, 0 and 0.28 radians, a
        // single one straight ahead.
        const aim = angle + (shot - (spread - 1) / 2) * 0.28;
        spawnProj(
          game,
          kind,
          { x: monster.tx, y: monster.ty },
          { x: monster.tx + Math.cos(aim) * 5, y: monster.ty + Math.sin(aim) * 5 },
          'monster',
          {
            dmg: monster.dmg,
            element,
            source: monster,
            ...(kind === 'fireball' && { bursts: true }),
          },
        );
      }
    },
  };
}

/** Nobody calls for ever: whoever has lost his voice comes himself. */
const isHoarse = ({ ai, calls }: Monster) => ai === 'summoner' && calls >= 5;

function call(game: Game, monster: Monster, most: number, pause: number): boolean {
  const { level } = game;
  // Counts the summoned on the whole floor, whoever called them, so several callers share one
  // limit.
  const called = level.monsters.filter(({ summoned }) => summoned).length;
  if (monster.cool > 0 || called >= most) return false;
  monster.cool = pause;
  monster.action = {
    kind: 'cast',
    t: 0,
    dur: 0.9,
    hitAt: 0.6,
    // The call is counted only when it is carried out, so the voice goes with the fifth that
    // really happened. Bosses never grow hoarse; the limit and the pause alone hold them back.
    fn: () => {
      game.sfx('summon');
      summonAt(game, MONSTERS[MONSTERS[monster.id]!.calls!]!, monster.tx, monster.ty);
      monster.calls++;
      if (isHoarse(monster)) game.effect('text', monster.tx, monster.ty, 1.8, '#c8b8e0', 'Кхе…');
    },
  };
  return true;
}

const nearOrChase = (game: Game, monster: Monster): void => {
  const { hero, level } = game;
  // Next to each other across the corner of a wall is not beside: the monster has to walk round
  // first.
  const isBeside =
    cheb(monster, hero) <= 1 && level.cornerOk(monster.tx, monster.ty, hero.tx - monster.tx, hero.ty - monster.ty);
  if (isBeside) monsterMelee(game, monster);
  else chase(game, monster);
};

const keepAway = (game: Game, monster: Monster, pause: number): void => {
  const away = cheb(monster, game.hero);
  if (away > 8 || !seesHero(game, monster)) chase(game, monster);
  else if (away <= 3 && game.rng.chance(0.06) && stepAway(game, monster, game.hero)) return;
  else if (monster.cool <= 0) shoot(game, monster, pause);
  else if (away <= 1) monsterMelee(game, monster);
};

/**
 * Every monster whose ai is boss needs an entry under its id, since the lookup does not check.
 */
const bosses: Readonly<Record<string, (game: Game, monster: Monster) => void>> = {
  butcher: nearOrChase,
  osgrave: (game, monster) => {
    // A call that is refused, by the pause or the limit, falls through to the fight.
    if (cheb(monster, game.hero) > 1 && call(game, monster, 5, 5)) return;
    nearOrChase(game, monster);
  },
  morvain: (game, monster) => {
    if (cheb(monster, game.hero) <= 2 && monster.cool < 1.2 && game.rng.chance(0.3)) teleportMonster(game, monster);
    else keepAway(game, monster, 2.3);
  },
  duskmire: (game, monster) => {
    const away = cheb(monster, game.hero);
    // Below 60% of life, so under 120 of 200, he starts calling and throws five at once instead of
    // three.
    const isHurt = monster.life < monster.maxLife * 0.6;
    if (monster.cool <= 0 && isHurt && game.rng.chance(0.35) && call(game, monster, 4, 4)) return;
    if (monster.cool <= 0 && away > 1 && seesHero(game, monster)) shoot(game, monster, 3.2, isHurt ? 5 : 3);
    else nearOrChase(game, monster);
  },
};

const minds: Readonly<Record<Monster['ai'], (game: Game, monster: Monster) => void>> = {
  plain: nearOrChase,
  coward: nearOrChase,
  bat: (game, monster) => {
    if (cheb(monster, game.hero) > 1 && game.rng.chance(0.25)) wander(game, monster);
    else nearOrChase(game, monster);
  },
  archer: (game, monster) => keepAway(game, monster, 1.9),
  caster: (game, monster) => {
    if (cheb(monster, game.hero) <= 2 && monster.cool <= 0.8 && game.rng.chance(0.03)) teleportMonster(game, monster);
    else keepAway(game, monster, 2.4);
  },
  // Calls while the hero is in sight within 8 tiles. Between calls it holds its ground, now and
  // then steps back from a hero within 4, and strikes one who is beside it if it did not step.
  summoner: (game, monster) => {
    const { hero } = game;
    if (isHoarse(monster)) nearOrChase(game, monster);
    else if (!seesHero(game, monster) || cheb(monster, hero) > 8) chase(game, monster);
    else if (call(game, monster, 5, 5.5)) return;
    else if (cheb(monster, hero) > 4 || !game.rng.chance(0.05) || !stepAway(game, monster, hero)) {
      if (cheb(monster, hero) <= 1) monsterMelee(game, monster);
    }
  },
  jumper: (game, monster) => {
    if (monster.cool <= 0 && cheb(monster, game.hero) <= 1 && game.rng.chance(0.12)) {
      teleportMonster(game, monster);
      // Set after the jump, so that the next one has to wait even though the monster may land
      // close by.
      monster.cool = 4;
    } else nearOrChase(game, monster);
  },
  boss: (game, monster) => bosses[monster.id]!(game, monster),
};

/** What a monster does with this moment. */
export function think(game: Game, monster: Monster, dt: number): void {
  // The pause runs on even in stone, whereas retreat and fear stand still until the stone wears
  // off.
  monster.cool = Math.max(0, monster.cool - dt);
  if (monster.stoneT > 0) {
    monster.stoneT -= dt;
    return;
  }
  monster.retreat = Math.max(0, monster.retreat - dt);
  monster.fear = Math.max(0, monster.fear - dt);
  // A step or an action once begun is finished before anything new is decided; the timers above
  // have run all the same.
  if (!monster.active || monster.moving || monster.action || game.hero.dead) return;
  if (monster.fear > 0 || monster.retreat > 0) {
    stepAway(game, monster, game.hero);
    return;
  }
  minds[monster.ai](game, monster);
}

/** Lids open from both sides, and mostly behind one's back. */
function listenToCoffins(game: Game): void {
  const { level, hero, rng } = game;
  const lid = level.objects.find(({ type, used, trap, x, y }) => {
    const [dx, dy] = [x - hero.tx, y - hero.ty];
    // A negative dot product means behind: facing (1, 0), a coffin at (−2, 1) gives −2. One
    // exactly to the side gives 0 and stays shut.
    const isBehind = dx * hero.dirX + dy * hero.dirY < 0;
    return type === 'coffin' && trap && !used && isBehind && Math.max(Math.abs(dx), Math.abs(dy)) <= 3;
  });
  if (lid && rng.chance(0.3)) openCoffin(game, lid);
}

/** Who notices the hero where he stands now. In the caves they hear him through the walls. */
export function notice(game: Game): void {
  const { level, hero } = game;
  if (level.theme.id === 'catacombs') listenToCoffins(game);
  const { wakes, id } = level.theme;
  // Where wakes is 0, as in town, nobody notices anything.
  if (!wakes) return;
  for (const monster of level.monsters) {
    const away = cheb(monster, hero);
    // Those who wait let the hero come right up to them, whatever the theme says.
    if (monster.active || away > (monster.waits ? 1 : wakes)) continue;
    if (monster.asleep) {
      // Sleepers wake within 2 tiles even unseen, at 3 only with a clear line. Waking does not yet
      // make them active; that still takes the test below, now or on a later call.
      if (away > 3 || (away === 3 && !seesHero(game, monster))) continue;
      monster.asleep = false;
      game.sfx('rise', { look: monster.look });
    }
    const isSeen = level.visible[monster.ty * level.w + monster.tx] === 1;
    if (isSeen || (id === 'caves' && away <= 5 && game.heroField[monster.ty * level.w + monster.tx]! >= 0))
      wake(game, monster);
  }
}
