/*
 * Fires the ranged attacks of monsters, pets, traps and the hero. A damage pack is built or taken
 * over, a bearing is worked out, and both go to spawn; traps other than `cbsentry` skip the
 * missile and damage their target at once. The hero's two ways, shoot and hurl, meet in launch,
 * which sets what their missiles have in common. Both ask for ammunition before anything is
 * spawned, and a refusal ends the call without a missile or a sound.
 */
import { sfx, vfx } from './events.ts';
import { damage, heroPack, monsterPack, petPack } from './fights.ts';
import { enemiesNear } from './figures.ts';
import { losLine } from './land/area.ts';
import { spawn } from './missiles.ts';
import { spellPack, sval } from './power.ts';
import { num } from './scaled.ts';
import { angleTo, away } from './space.ts';
import { numberOf } from './stats.ts';
import { type Cast, dismiss } from './summons.ts';
import type { Ally, Damage, Ent, Game, Hero, Missile, Monster, Skill } from './types.ts';
import { useAmmo, useThrown } from './weapons.ts';

export function monShoot(game: Game, monster: Monster, target: Ent): void {
  const pack = monsterPack(game, monster);
  // Read before the branches, because several of them delete `ph` and derive another kind of
  // damage from it. With a force of 10, `mfirebolt` deals 6 to 11 fire and nothing physical, while
  // `mfirearrow` deals the same fire and keeps 6 physical.
  const force = pack.ph as number;
  const look = monster.mon.missile!;
  if (look === 'mfirebolt') {
    pack.fire = [0.6 * force, 1.1 * force];
    delete pack.ph;
  } else if (look === 'mfirearrow') {
    pack.fire = [0.6 * force, 1.1 * force];
    pack.ph = force * 0.6;
  } else if (look === 'mlball') {
    pack.light = [1, 2 * force];
    delete pack.ph;
  } else if (look === 'micebolt') {
    Object.assign(pack, { cold: [0.5 * force, force], chill: 2 });
    delete pack.ph;
  } else if (look === 'mpoison' || look === 'web') {
    // The poison is 1.6 times the force, so 10 becomes 16 with a `pdur` of 3. Both looks share
    // this, but `web` alone slows.
    Object.assign(pack, { poison: 1.6 * force, pdur: 3, slow: look === 'web' ? 40 : 0 });
    delete pack.ph;
  }
  const bearing = angleTo(monster, target.x, target.y);
  // Turns in radians: multishot sends three missiles about 13 degrees apart, all with the same
  // pack object.
  const angles = monster.mods.includes('multishot') ? [-0.22, 0, 0.22] : [0];
  for (const turn of angles) {
    const missile = spawn(game, look, monster, monster, bearing + turn, pack, {
      target,
      tx: target.x,
      ty: target.y,
    });
    missile.rolls = look === 'marrow' || look === 'quill' || look === 'mfirearrow';
  }
  sfx(
    game,
    look === 'marrow' || look === 'mfirearrow' ? 'bow' : look === 'quill' ? 'quill' : 'cast_firebolt',
    monster.x,
    monster.y,
  );
}

/**
 * Units other than `merc` and `skelmage` fire nothing here.
 */
export function petShoot(game: Game, pet: Ally, target: Ent): void {
  const bearing = angleTo(pet, target.x, target.y);
  if (pet.unit === 'merc') {
    const isFire = pet.merc?.type === 'fire';
    spawn(game, isFire ? 'firearrow' : 'coldarrow', pet, pet, bearing, petPack(game, pet), {
      target,
    }).rolls = true;
    sfx(game, 'bow', pet.x, pet.y);
  } else if (pet.unit === 'skelmage') {
    // Magic has no look of its own and borrows that of poison, just as it is turned into poison
    // damage below.
    const looks = {
      fire: 'mfirebolt',
      cold: 'micebolt',
      light: 'mlball',
      poison: 'mpoison',
      magic: 'mpoison',
    } as const;
    const element = pet.el ?? 'poison';
    const [low, high] = pet.dmg!;
    // The hero's aura strengthens the pet: 50 gives a factor of 1.5. Damage of 4 to 8 then becomes
    // 6 to 12 fire, or for poison 2 * 8 * 1.5 = 24, which uses the high end alone.
    const factor = 1 + (game.hero.auraFx.wolverineEd ?? 0) / 100;
    const pack: Damage =
      element === 'poison' || element === 'magic'
        ? { poison: 2 * high * factor, pdur: 2 }
        : { [element]: [low * factor, high * factor], ...(element === 'cold' && { chill: 2 }) };
    spawn(game, looks[element], pet, pet, bearing, pack, { target });
    sfx(game, 'cast_firebolt', pet.x, pet.y);
  }
}

export function trapShoot(game: Game, trap: Ally, target: Ent): void {
  // A pack stored on the trap goes before one worked out now.
  const pack = trap.pack ?? petPack(game, trap);
  if (trap.unit === 'cbsentry') {
    const bearing = angleTo(trap, target.x, target.y);
    for (let left = trap.boltN ?? 3; left > 0; left--)
      spawn(game, 'cbolt', trap, trap, bearing + game.rng.range(-0.5, 0.5), pack);
    sfx(game, 'cast_cbolt', trap.x, trap.y);
  } else {
    // The damage lands at once; the bolt sent afterwards is just a picture of it.
    damage(game, trap, target, pack, { missile: true });
    vfx(game, {
      k: 'bolt',
      x: trap.x,
      y: trap.y,
      dur: 0.25,
      pts: [
        { x: trap.x, y: trap.y },
        { x: target.x, y: target.y },
      ],
      el: trap.unit === 'firesentry' ? 'fire' : 'light',
    });
    sfx(game, 'chain', trap.x, trap.y);
  }
  // A trap without a count is treated as having one shot left, so it is dismissed after this one.
  // Every call costs one shot, however many bolts it sent.
  trap.shots = (trap.shots ?? 1) - 1;
  if (trap.shots <= 0) dismiss(trap);
}

export function shoot(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  // A skill without `n`, or with one below 1, still shoots one arrow.
  const count = Math.max(1, Math.floor(sval(skill, 'n', level) || 1));
  // Half the arrows are paid for, rounded up: five cost 3.
  if (!useAmmo(game, hero, Math.ceil(count / 2))) return;
  const look = skill.look ?? (hero.st.rb?.type === 'xbow' ? 'bolt' : 'arrow');
  const bearing = angleTo(hero, cast.x, cast.y);
  const targets = skill.strafe
    ? enemiesNear(game, hero.x, hero.y, 14, 0).filter((one) => losLine(game.area, hero.x, hero.y, one.x, one.y))
    : [];
  // Nearest first, since the loop below hands out arrows in this order and starts again when the
  // targets run out. With 3 targets and 7 arrows the nearest gets 3 and the others 2 each.
  targets.sort((a, b) => away(a, hero.x, hero.y) - away(b, hero.x, hero.y));
  for (let at = 0; at < count; at++) {
    const target = targets.length ? targets[at % targets.length]! : undefined;
    // Without strafe targets the arrows fan out evenly around the bearing: three go at -0.12, 0
    // and 0.12 radians.
    const angle = target
      ? angleTo(hero, target.x, target.y) + game.rng.range(-0.04, 0.04)
      : bearing + (at - (count - 1) / 2) * 0.12;
    launch(
      game,
      hero,
      skill,
      level,
      look,
      angle,
      { ...heroPack(game, hero, { ed: num(skill.ed, level) }), ...spellPack(hero, skill, level) },
      target ?? cast.target,
    );
  }
  sfx(game, 'bow', hero.x, hero.y);
}

export function hurl(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  // Keys from `spellPack` replace equal ones from `heroPack`. The pack is made before `useThrown`
  // runs, so it reflects the hero as he was before the throw was paid for.
  const pack = {
    ...heroPack(game, hero, { ed: num(skill.ed, level), isThrown: true }),
    ...spellPack(hero, skill, level),
  };
  if (!useThrown(game, hero)) return;
  const look = skill.look ?? 'javelin';
  const missile = launch(game, hero, skill, level, look, angleTo(hero, cast.x, cast.y), pack, cast.target);
  if (skill.split) {
    // The parts get a pack from `spellPack` alone, at 0.7, without what `heroPack` gives.
    missile.split = Math.floor(num(skill.split, level));
    missile.splitPack = spellPack(hero, skill, level, 0.7);
  }
  if (skill.sub === 'cloud') missile.webPack = spellPack(hero, skill, level, 0.5);
  sfx(game, 'throw', hero.x, hero.y);
}

function launch(
  game: Game,
  hero: Hero,
  skill: Skill,
  level: number,
  look: string,
  angle: number,
  pack: Damage,
  target: Ent | undefined,
): Missile {
  const missile = spawn(game, look, hero, hero, angle, pack, { target, arPct: num(skill.ar, level) });
  missile.rolls = true;
  if (skill.blast) missile.blast = skill.blast;
  // Decided once for each missile, so in one volley some may pierce and others not. A sum of 30 is
  // a chance of 0.3.
  if (game.rng.chance(numberOf(hero.st.sums, 'pierce') / 100)) missile.pierce = true;
  return missile;
}
