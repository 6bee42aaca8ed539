import { speck } from '#lib/noise.ts';
import { ARTIFACT_LIST, ARTIFACTS, giftsOf } from '../tables/artifacts.ts';
import { ARTIFACT_SLOTS, RESOURCES } from '../tables/constants.ts';
import { RIDDLES } from '../tables/riddles.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { takeTown } from './battles.ts';
import { addArtifact, addStackToArmy, grantHeroXp, learnAndReplenishSpell, visitTownMageGuild } from './rules.ts';
import type { Hero, LevelUp, MapObject, ObjectType } from './types.ts';
import type { World } from './world.ts';

/** What came of a visit. Short ones rise over the hero's head, others are told in a box. */
export interface Visit {
  event: string;
  title?: string;
  lines?: string[];
  /** A few signs for what needs no box. */
  short?: string;
  sub?: string;
  levelUps?: LevelUp[];
  artifactId?: string | undefined;
  /** Asks the player first; `interactWithObject` then takes his choice. */
  object?: MapObject;
}

/** Places that leave the choice to whoever comes. */
const asks: ReadonlySet<ObjectType> = new Set(['chest', 'demon_cave', 'sphinx', 'wreck']);

/** Whether a hero leaves a mark there that lasts for the day, the week, or for good. */
const once = (hero: Hero, key: string): boolean => {
  if (hero.visited.includes(key)) return false;
  hero.visited = [...hero.visited.filter((old) => old.split('@')[0] !== key.split('@')[0]), key];
  return true;
};

export function visitPlace(world: World, hero: Hero, choice?: unknown, isLast = true): Visit | undefined {
  const { x, y } = hero;
  const town = world.getTownAt(x, y);
  if (town) {
    const isNew = town.owner !== hero.owner;
    if (isNew) takeTown(world, town, hero);
    const learned = visitTownMageGuild(hero, town);
    if (isNew) world.checkWinLoss();
    if (isNew) return { event: 'town_taken', title: town.name, lines: [`Город ${town.name} теперь ваш.`] };
    return isLast ? { event: 'town', ...(learned > 0 && { short: `Заклинаний: ${learned}` }) } : undefined;
  }
  const mine = world.mines.find((one) => one.x === x && one.y === y);
  if (mine && mine.owner !== hero.owner) {
    mine.owner = hero.owner;
    const { name, daily, short } = RESOURCES[mine.res];
    return { event: 'mine', short: `+${daily} ${short.toLowerCase()} в день`, sub: name };
  }
  const object = world.getObjectAt(x, y);
  if (!object || object.type === 'monster') return undefined;
  const isAsked = world.interactivePrompts && world.getPlayer(hero.owner)?.isHuman && choice === undefined;
  if (isAsked && asks.has(object.type) && !isSpent(world, object)) return { event: 'prompt', object };
  return interact(world, hero, object, choice);
}

export const isSpent = (world: World, { usedWeek }: MapObject): boolean => usedWeek === world.weekNumber;

export const interact = (world: World, hero: Hero, object: MapObject, choice?: unknown): Visit =>
  places[object.type]?.(world, hero, object, choice) ?? { event: 'nothing' };

// ── The sphinx ──

/** Its three answers, in an order that depends on where it sits. */
export function answersOf({ riddle = 0, x, y }: MapObject): { question: string; answers: string[]; right: number } {
  const [question, right, wrong, alsoWrong] = RIDDLES[riddle % RIDDLES.length]!;
  const at = Math.floor(speck(x, y, riddle) * 3);
  const answers = [wrong, alsoWrong];
  answers.splice(at, 0, right);
  return { question, answers, right: at };
}

// ── Gifts ──

export const plainArtifacts = ARTIFACT_LIST.filter(({ isUltimate }) => !isUltimate);

function giveArtifact(world: World, hero: Hero, id = world.rng.pick(plainArtifacts).id): string | undefined {
  const isGiven = addArtifact(hero, id);
  if (isGiven) world.recalcHeroMaxMove(hero);
  return isGiven ? id : undefined;
}

function giveGold(world: World, hero: Hero, amount: number): void {
  world.getPlayer(hero.owner)!.resources.gold += amount;
}

const nameOf = (id: string | undefined, otherwise: string) => (id && ARTIFACTS[id]?.name) || otherwise;

type Place = (world: World, hero: Hero, object: MapObject, choice: unknown) => Visit;

const places: Partial<Record<ObjectType, Place>> = {
  pile: (world, hero, object) => {
    object.removed = true;
    world.getPlayer(hero.owner)!.resources[object.res!] += object.amount!;
    return {
      event: object.res === 'gold' ? 'gold' : 'pickup',
      short: `+${object.amount} ${RESOURCES[object.res!].short.toLowerCase()}`,
    };
  },
  flotsam: (world, hero, object) => {
    object.removed = true;
    const { resources } = world.getPlayer(hero.owner)!;
    resources.wood += 5;
    resources.gold += object.amount!;
    return { event: 'pickup', short: `+5 дер., +${object.amount} зол.` };
  },
  chest: (world, hero, object, choice) => {
    object.removed = true;
    const wantsGold = choice === undefined ? hero.level > 6 : choice === 'gold';
    if (wantsGold) {
      giveGold(world, hero, object.amount!);
      return { event: 'pickup', sub: 'gold', short: `+${object.amount} зол.` };
    }
    const levelUps = grantHeroXp(hero, object.amount! - 500, world.rng);
    return { event: 'pickup', sub: 'xp', short: `+${object.amount! - 500} опыта`, levelUps };
  },
  artifact: (world, hero, object) => {
    const artifactId = giveArtifact(world, hero, object.artifactId);
    if (!artifactId) return { event: 'full', short: 'Сумка полна' };
    object.removed = true;
    const { name, about, cursed } = ARTIFACTS[artifactId]!;
    const lines = [about, `Хозяину: ${giftsOf(artifactId)}.`, ...(cursed ? ['Снять его уже не получится.'] : [])];
    return { event: 'artifact', artifactId, title: name, lines };
  },
  demon_cave: (world, hero, object, choice) => {
    object.removed = true;
    takeToll(hero);
    world.recalcHeroMaxMove(hero);
    const sub = String(choice ?? world.rng.pick(['xp', 'gold_art', 'gold']));
    if (sub === 'xp') return { event: 'demon', sub, levelUps: grantHeroXp(hero, 1000, world.rng) };
    giveGold(world, hero, 2500);
    return { event: 'demon', sub, artifactId: sub === 'gold_art' ? giveArtifact(world, hero) : undefined };
  },
  sphinx: (world, hero, object, choice) => {
    if (choice !== answersOf(object).right) {
      world.removeHero(hero);
      world.note(`${hero.name} сфинксу отвечает не так. Был герой — остался башмак.`);
      return { event: 'sphinx_wrong' };
    }
    object.removed = true;
    giveGold(world, hero, 3000);
    return { event: 'sphinx_correct', artifactId: giveArtifact(world, hero) };
  },
  well: (world, hero, { id }) => {
    if (!once(hero, `${id}@${world.totalDays}`)) return { event: 'empty', short: 'Нынче уже пили' };
    hero.move += 400;
    for (const spell of Object.keys(hero.spells)) learnAndReplenishSpell(hero, spell);
    return { event: 'well', short: '+400 шагов' };
  },
  temple: (world, hero) => {
    if (hero.tempMorale >= 2) return { event: 'empty', short: 'Дух и так высок' };
    hero.tempMorale = 2;
    world.recalcHeroMaxMove(hero);
    return { event: 'temple', short: 'Дух +2 до боя' };
  },
  fountain: (world, hero) => {
    if (hero.tempLuck >= 2) return { event: 'empty', short: 'Удача уже с вами' };
    hero.tempLuck = 2;
    world.recalcHeroMaxMove(hero);
    return { event: 'fountain', short: 'Удача +2 до боя' };
  },
  wreck: (world, hero, object) => {
    object.removed = true;
    const luck = world.rng.next();
    if (luck < 0.25) {
      hero.tempMorale -= 2;
      world.recalcHeroMaxMove(hero);
      return {
        event: 'wreck',
        title: 'Пустые трюмы',
        lines: ['Крыса да бочка, и та без дна. Дух у войска упал: вот те на!'],
      };
    }
    const gold = 1000 + 500 * world.rng.int(0, 4);
    giveGold(world, hero, gold);
    const artifactId = luck > 0.6 ? giveArtifact(world, hero) : undefined;
    const things = artifactId ? ` и «${nameOf(artifactId, '')}»` : '';
    return {
      event: 'wreck',
      artifactId,
      title: 'Разбитый корабль',
      lines: [`В каюте капитана: ${gold} золота${things}.`],
    };
  },
  obelisk: (world, hero, { id }) => {
    const { obelisks } = world.getPlayer(hero.owner)!;
    if (obelisks.includes(id)) return { event: 'empty', short: 'Уже прочитан' };
    obelisks.push(id);
    return { event: 'obelisk', short: 'Кусок карты клада' };
  },
  lighthouse: (_, hero, object) => {
    if (object.owner === hero.owner) return { event: 'empty' };
    object.owner = hero.owner;
    return { event: 'lighthouse', short: '+500 шагов в море' };
  },
  mill: (world, hero, object) => {
    if (isSpent(world, object)) return { event: 'empty', short: 'Приходите через неделю' };
    object.usedWeek = world.weekNumber;
    const res = world.rng.pick(['wood', 'stone', 'amber', 'salt', 'quartz'] as const);
    const amount = world.rng.int(3, 6);
    world.getPlayer(hero.owner)!.resources[res] += amount;
    return { event: 'mill', short: `+${amount} ${RESOURCES[res].short.toLowerCase()}` };
  },
  stone: (world, hero, { id }) => {
    if (!once(hero, id)) return { event: 'empty', short: 'Камень молчит' };
    return { event: 'stone', short: '+600 опыта', levelUps: grantHeroXp(hero, 600, world.rng) };
  },
  shrine: (_, hero, { spellId }) => {
    if (!hero.hasSpellbook) return { event: 'empty', short: 'Нужна книга магии' };
    learnAndReplenishSpell(hero, spellId!);
    return { event: 'shrine', short: SPELLS[spellId!]!.name };
  },
  camp: (world, hero, object) => {
    if (isSpent(world, object)) return { event: 'empty', short: 'Никого нет дома' };
    const unit = UNITS[object.unit!]!;
    const count = Math.ceil(unit.growth * 0.7);
    if (!addStackToArmy(hero.army, unit.id, count)) return { event: 'full', short: 'В строю нет места' };
    object.usedWeek = world.weekNumber;
    world.recalcHeroMaxMove(hero);
    return { event: 'camp', short: `${unit.name}: +${count}` };
  },
  signpost: (_, __, { text }) => ({ event: 'signpost', title: 'Указатель', lines: [text!] }),
};

/** The demon takes his fee in advance: a tenth of the largest stack. */
function takeToll(hero: Hero): void {
  const largest = hero.army.reduce((most, slot) => (slot && slot.count > (most?.count ?? 0) ? slot : most), null);
  if (largest) largest.count -= Math.floor(largest.count / 10);
}

// ── What lies deeper ──

/** Needs a whole day. */
export function dig(world: World, hero: Hero): { ok: boolean; reason?: string; found?: boolean; artifactId?: string } {
  const { ultimateArtifact: prize } = world.map;
  if (hero.inBoat) return { ok: false, reason: 'at_sea' };
  if (hero.move < hero.maxMove) return { ok: false, reason: 'too_tired' };
  if (hero.artifacts.length >= ARTIFACT_SLOTS) return { ok: false, reason: 'bag_full' };
  hero.move = 0;
  if (!prize || prize.dug || prize.x !== hero.x || prize.y !== hero.y) return { ok: true, found: false };
  prize.dug = true;
  giveArtifact(world, hero, prize.artifactId);
  world.note(`${hero.name} выкапывает «${nameOf(prize.artifactId, 'клад')}».`);
  if (world.aim.kind === 'relic') world.finish(hero.owner, 'relic_found');
  return { ok: true, found: true, artifactId: prize.artifactId };
}

/** How much of the treasure map a player has pieced together, 0 to 1. */
export function puzzleShare(world: World, playerId: string): number {
  const all = world.map.objects.filter(({ type }) => type === 'obelisk').length;
  return all > 0 ? Math.min(1, (world.getPlayer(playerId)?.obelisks.length ?? 0) / all) : 0;
}
