import { ALLIES } from '../tables/allies.ts';
import { overhead, sfx, vfx } from './events.ts';
import { areaDamage } from './fights.ts';
import { corpseNear, makeAlly } from './figures.ts';
import { dropItem } from './ground.ts';
import { potionFor } from './item-chance.ts';
import { nearestWalkable } from './land/area.ts';
import { spellPack, sval } from './power.ts';
import { recalc } from './recalc.ts';
import { num } from './scaled.ts';
import type { Ally, Ent, Game, Hero, Pair, Skill } from './types.ts';

export interface Cast {
  target?: Ent | undefined;
  x: number;
  y: number;
}

const findCorpse = (game: Game, { target, x, y }: Cast) =>
  target?.dead ? (target.noCorpse ? undefined : target) : corpseNear(game, x, y, 2.5);

export function corpseSkill(game: Game, one: Ent, skill: Skill, level: number, cast: Cast): boolean {
  const corpse = findCorpse(game, cast);
  if (!corpse) {
    overhead(game, 'Нужен труп');
    return false;
  }
  corpse.noCorpse = true;
  if (skill.sub === 'explode') {
    const [low, high] = skill.pct!.map((percent) => (corpse.hpMax * percent) / 100) as Pair;
    const r = sval(skill, 'r', level);
    corpse.exploded = true;
    vfx(game, { k: 'blast', x: corpse.x, y: corpse.y, z: 0.5, dur: 0.45, r, el: 'blood' });
    sfx(game, 'blast', corpse.x, corpse.y);
    areaDamage(game, one, corpse.x, corpse.y, r, { ph: [low / 2, high / 2], fire: [low / 2, high / 2] });
    return true;
  }
  if (game.rng.chance(sval(skill, 'chance', level) / 100)) {
    const kind = game.rng.chance(0.15) ? 'r' : undefined;
    dropItem(game, potionFor(game.rng, corpse.lvl, kind), corpse.x, corpse.y);
  } else overhead(game, 'Ничего нет');
  sfx(game, 'body', corpse.x, corpse.y);
  return true;
}

export function endForm(game: Game, hero: Hero): void {
  const share = hero.hp / hero.hpMax;
  hero.form = null;
  recalc(game);
  hero.hp = Math.max(1, share * hero.hpMax);
}

export function toggleForm(game: Game, hero: Hero, skill: Skill): void {
  if (hero.form === skill.form) endForm(game, hero);
  else {
    const share = hero.hp / hero.hpMax;
    hero.form = skill.form!;
    recalc(game);
    hero.hp = Math.max(1, share * hero.hpMax);
  }
  vfx(game, { k: 'summon', x: hero.x, y: hero.y, dur: 0.7, el: 'nature' });
  sfx(game, 'form', hero.x, hero.y);
}

const isGolem = (unit: string) => unit.endsWith('golem');

export function summon(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): boolean {
  const unit = skill.unit!;
  const def = ALLIES[unit]!;
  const corpse = skill.corpse ? findCorpse(game, cast) : undefined;
  if (skill.corpse && !corpse) {
    overhead(game, 'Нужен труп');
    return false;
  }
  const wished = corpse ?? (skill.sub === 'trap' || unit === 'decoy' ? cast : { x: hero.x + 1, y: hero.y + 1 });
  const spot = nearestWalkable(game.area, wished.x, wished.y, 4);
  if (!spot) {
    overhead(game, 'Сюда нельзя');
    return false;
  }
  if (corpse) corpse.noCorpse = true;
  const most = skill.sub === 'trap' ? 5 : Math.max(1, Math.floor(sval(skill, 'n', level)));
  const same = game.pets.filter(
    (pet) =>
      !pet.dead &&
      (pet.unit === unit || (isGolem(unit) && isGolem(pet.unit)) || (skill.sub === 'trap' && ALLIES[pet.unit]?.isTrap)),
  );
  for (const pet of same.slice(0, Math.max(0, same.length - most + 1))) dismiss(pet);
  const pet = makeAlly(game, unit, level, spot.x, spot.y);
  if (skill.sub === 'trap') {
    pet.pack = spellPack(hero, skill, level);
    pet.shots = unit === 'cbsentry' ? 10 : 7;
    pet.boltN = 3 + Math.floor(level / 4);
    pet.untargetable = true;
  }
  if (unit === 'skelmage') pet.el = game.rng.pick(['fire', 'cold', 'light', 'poison'] as const);
  if (skill.life) pet.life = num(skill.life, level);
  if (def.isTrap) pet.noCorpse = true;
  pet.anim = { n: 'appear', t: 0, dur: 0.5 };
  game.pets.push(pet);
  game.ents.push(pet);
  vfx(game, { k: 'summon', x: pet.x, y: pet.y, dur: 0.7, el: skill.el ?? 'magic' });
  sfx(game, 'summon', pet.x, pet.y);
  return true;
}

export function dismiss(pet: Ally): void {
  pet.dead = true;
  pet.noCorpse = true;
  pet.deathT = 1.5;
  pet.hp = 0;
}
