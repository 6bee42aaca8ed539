/*
 * Holds the table of hero abilities and two ways to read it: by id through ABILITIES, and by path
 * and race through abilitiesOf. Each entry is written with the ability helper, which lays the
 * given fields over plain defaults. The records are data only, so whoever uses one has to act on
 * its fields. Both readers draw on the same list and hand out the same objects, so a changed
 * record would be seen everywhere.
 */
import type { Aura } from '../rules/records.ts';
import type { PathId, RaceId } from './paths.ts';

/**
 * An effect that stays on somebody for `secs`. `amt` and `every` belong to the kinds that tick,
 * 'dot' and 'hot' here: s_singe has secs 12, every 2 and amt 0.45, so about six ticks and 2.7
 * times the attack in all. For the kind 'stat', `v` is a signed share: 0.8 on defP raises defence
 * by 80%, -0.5 on moveP halves the speed.
 */
export interface AuraDef extends Pick<Aura, 'k' | 'stat' | 'v' | 'stack' | 'elem' | 'flat'> {
  secs: number;
  /** A share of the source's attack with each tick. */
  amt?: number;
  every?: number;
}
/**
 * `id` has to be unique across paths and races, as ABILITIES is keyed by it alone.
 */
export interface Ability {
  id: string;
  name: string;
  about: string;
  of: PathId | RaceId;
  lvl: number;
  /**
   * 'dead' is used by m_wake, which has no `heal` or `mends`, so getting somebody up has to follow
   * from this value or from the id.
   */
  target: 'enemy' | 'ally' | 'self' | 'none' | 'dead';
  /** 0: as far as an arm reaches. */
  range: number;
  cost: number;
  /** Seconds. */
  cd: number;
  cast: number;
  /**
   * Set on the level 6 ability of each path. These leave `cost` at 0: the full gauge is their
   * price.
   */
  needsEnergy?: boolean;
  /** Shares of the attack. */
  dmg?: number;
  heal?: number;
  /** Toughness that it takes away. */
  tough?: number;
  elem?: string;
  /** Metres around the target in which all others are hit or healed, too. */
  area?: number;
  /**
   * Used for enemies, for allies and for the hero himself, as b_brace shows with target 'self'.
   */
  aura?: AuraDef;
  /**
   * In this table it carries only the kinds 'instant' and 'leech', which change how the hero's
   * other abilities work for a while. Plain stat changes on oneself, as in s_over, go through
   * `aura`.
   */
  onSelf?: AuraDef;
  /**
   * Seconds for which the enemy is held to the hero: b_call gives 5.
   */
  taunt?: number;
  threat?: number;
  /** A share of the resource, or of the own health, that comes back. */
  gain?: number;
  /**
   * A share of health, unlike `heal`, which is a share of attack. 0.4 in b_lunch gives back 40% of
   * health whatever the attack is.
   */
  mends?: number;
  /** Runs to the target. */
  leaps?: boolean;
  /** Takes away what burns and binds. */
  cleans?: boolean;
}

/**
 * The five fields left out are given to the helper by position, so the object cannot set them a
 * second time. The others become optional because the helper has defaults for those that Ability
 * demands.
 */
type Rest = Partial<Omit<Ability, 'id' | 'name' | 'about' | 'of' | 'lvl'>>;
/**
 * `rest` is spread last so that it beats the defaults. b_shove names only cost, dmg, tough and
 * threat, and so ends up as an instant blow at an enemy within arm's reach, with no cooldown. Put
 * the spread first and every default would overwrite what the entry says.
 */
const ability = (of: Ability['of'], lvl: number, id: string, name: string, about: string, rest: Rest): Ability => ({
  id,
  name,
  about,
  of,
  lvl,
  target: 'enemy',
  range: 0,
  cost: 0,
  cd: 0,
  cast: 0,
  ...rest,
});
/**
 * The shared long range. b_call with 18 and b_charge with 24 deliberately stay below it, so
 * changing this number does not move them.
 */
const far = 26;

/**
 * Order matters: abilitiesOf keeps it. Each path has ten entries by rising level, two of them at
 * level 1, and the race abilities come last. Those two set just a target and a cooldown, so their
 * effect has to be tied to the ids r_focus and r_dash, which RACES names too.
 */
const list: readonly Ability[] = [
  ability('bulwark', 1, 'b_shove', 'Толчок тележкой', 'сильный удар. тележка своя, с одним тихим колесом', {
    cost: 15,
    dmg: 1.5,
    tough: 14,
    threat: 1.5,
  }),
  ability('bulwark', 1, 'b_call', 'Алло, я тут', 'враг бросает всех и 5 секунд занят только вами', {
    cd: 8,
    range: 18,
    taunt: 5,
  }),
  ability('bulwark', 2, 'b_sweep', 'Мокрая уборка', 'достаётся всем, кто стоит в 5 метрах. полу тоже', {
    cost: 20,
    cd: 4,
    dmg: 0.9,
    tough: 10,
    area: 5,
    threat: 1.6,
  }),
  ability('bulwark', 3, 'b_brace', 'Упереться', 'защита выше на 80% на 8 секунд', {
    target: 'self',
    cd: 20,
    aura: { k: 'stat', stat: 'defP', v: 0.8, secs: 8 },
  }),
  ability('bulwark', 4, 'b_helm', 'Постучать по шлему', 'враг 3 секунды вспоминает, кто он', {
    cost: 15,
    cd: 16,
    dmg: 0.7,
    tough: 20,
    aura: { k: 'stun', secs: 3 },
  }),
  ability('bulwark', 5, 'b_charge', 'Разгон', 'мигом оказывается у врага. с этого дня бой начинаете вы', {
    cd: 10,
    range: 24,
    dmg: 0.8,
    tough: 12,
    leaps: true,
    gain: 0.2,
    taunt: 2,
  }),
  ability('bulwark', 6, 'b_train', 'Товарный состав', 'нужна полная шкала. проезжает через всех в 8 метрах', {
    needsEnergy: true,
    dmg: 3.4,
    tough: 60,
    area: 8,
    aura: { k: 'stun', secs: 2 },
  }),
  ability('bulwark', 7, 'b_tag', 'Сорвать ярлык', 'враг ещё 12 секунд переживает. копится до трёх раз', {
    cost: 12,
    dmg: 0.5,
    tough: 6,
    aura: { k: 'dot', secs: 12, amt: 0.3, every: 2, stack: 3 },
  }),
  ability('bulwark', 8, 'b_cover', 'Прикрыть', 'друг 10 секунд получает вдвое меньше', {
    target: 'ally',
    range: far,
    cd: 20,
    aura: { k: 'stat', stat: 'defP', v: 1.2, secs: 10 },
  }),
  ability('bulwark', 9, 'b_lunch', 'Обеденный перерыв', 'возвращает 40% здоровья. враги ждут, у них тоже обед', {
    target: 'self',
    cd: 60,
    mends: 0.4,
  }),

  ability('sparkwright', 1, 's_bolt', 'Разряд', 'полторы секунды гудит, потом как даст', {
    range: far,
    cost: 9,
    cast: 1.5,
    dmg: 2.1,
    tough: 10,
    elem: 'volt',
  }),
  ability('sparkwright', 1, 's_snap', 'Щелчок', 'мгновенно и обидно', {
    range: far,
    cost: 10,
    cd: 5,
    dmg: 1.1,
    tough: 8,
    elem: 'volt',
  }),
  ability('sparkwright', 2, 's_singe', 'Перегрев', 'тлеет 12 секунд, пахнет утюгом', {
    range: far,
    cost: 12,
    dmg: 0.3,
    elem: 'heat',
    aura: { k: 'dot', secs: 12, amt: 0.45, every: 2, elem: 'heat' },
  }),
  ability('sparkwright', 3, 's_cable', 'Удлинитель', 'враг запутался и 4 секунды никуда не идёт', {
    range: far,
    cost: 12,
    cd: 14,
    dmg: 0.2,
    aura: { k: 'root', secs: 4 },
  }),
  ability('sparkwright', 4, 's_arc', 'Дуга', 'перескакивает на всех в 6 метрах от цели', {
    range: far,
    cost: 20,
    cd: 6,
    dmg: 1.1,
    tough: 10,
    area: 6,
    elem: 'volt',
  }),
  ability('sparkwright', 5, 's_ground', 'Заземление', '8 секунд всё срабатывает сразу, и можно бежать', {
    target: 'self',
    cd: 30,
    onSelf: { k: 'instant', secs: 8 },
  }),
  ability('sparkwright', 6, 's_storm', 'Короткое замыкание', 'нужна полная шкала. свет гаснет у всех в 9 метрах', {
    range: far,
    needsEnergy: true,
    dmg: 4,
    tough: 60,
    area: 9,
    elem: 'volt',
  }),
  ability('sparkwright', 7, 's_damp', 'Просадка', 'враг вдвое медленнее на 8 секунд', {
    range: far,
    cost: 10,
    cd: 10,
    dmg: 0.4,
    aura: { k: 'stat', stat: 'moveP', v: -0.5, secs: 8 },
  }),
  ability('sparkwright', 8, 's_over', 'Перегруз', 'атака выше на 35% на 12 секунд. пробки держим пальцами', {
    target: 'self',
    cd: 45,
    aura: { k: 'stat', stat: 'atkP', v: 0.35, secs: 12 },
  }),
  ability('sparkwright', 9, 's_socket', 'Найти розетку', 'возвращает половину заряда', {
    target: 'self',
    cd: 60,
    gain: 0.5,
  }),

  ability('mendwell', 1, 'm_stitch', 'Стежок', 'лечит того, на кого смотрите, или себя', {
    target: 'ally',
    range: far,
    cost: 11,
    cast: 1.5,
    heal: 2.6,
  }),
  ability('mendwell', 1, 'm_needle', 'Иголка', 'летит далеко, возвращается сама', {
    range: far,
    cost: 6,
    cast: 1.2,
    dmg: 1.7,
    tough: 8,
  }),
  ability('mendwell', 2, 'm_tea', 'Чай с собой', 'греет 12 секунд, по глотку', {
    target: 'ally',
    range: far,
    cost: 12,
    aura: { k: 'hot', secs: 12, amt: 0.5, every: 2 },
  }),
  ability('mendwell', 3, 'm_patch', 'Заплатка', 'сразу и без очереди', {
    target: 'ally',
    range: far,
    cost: 14,
    cd: 9,
    heal: 2,
  }),
  ability('mendwell', 4, 'm_thread', 'Тянуть за нитку', 'враг распускается 12 секунд', {
    range: far,
    cost: 11,
    dmg: 0.3,
    aura: { k: 'dot', secs: 12, amt: 0.45, every: 2 },
  }),
  ability('mendwell', 5, 'm_both', 'Двойной шов', '10 секунд всё, что бьёт, ещё и лечит самого побитого', {
    target: 'self',
    cd: 25,
    onSelf: { k: 'leech', secs: 10 },
  }),
  ability('mendwell', 6, 'm_quilt', 'Лоскутное одеяло', 'нужна полная шкала. лечит всех в 20 метрах и греет дальше', {
    target: 'self',
    needsEnergy: true,
    heal: 5,
    area: 20,
    aura: { k: 'hot', secs: 10, amt: 0.6, every: 2 },
  }),
  ability('mendwell', 7, 'm_wash', 'Постирать', 'снимает всё, что жжёт, вяжет и держит', {
    target: 'ally',
    range: far,
    cost: 10,
    cd: 8,
    heal: 0.6,
    cleans: true,
  }),
  ability('mendwell', 8, 'm_round', 'Обход', 'лечит всех в 12 метрах от цели', {
    target: 'ally',
    range: far,
    cost: 26,
    cd: 12,
    heal: 1.7,
    area: 12,
  }),
  ability('mendwell', 9, 'm_wake', 'Подъём, смена', 'поднимает товарища, который прилёг посреди боя', {
    target: 'dead',
    range: far,
    cost: 30,
    cd: 30,
    cast: 3,
  }),

  ability('human', 1, 'r_focus', 'Собраться', 'сбрасывает всё, что держит и тормозит', { target: 'self', cd: 45 }),
  ability('kitsel', 1, 'r_dash', 'Мимо', 'рывок на 9 метров туда, куда смотрит нос', { target: 'self', cd: 20 }),
];
/**
 * Should two entries share an id, the later one wins here, while abilitiesOf would still return
 * both. An unknown id gives undefined.
 */
export const ABILITIES: Readonly<Record<string, Ability>> = Object.fromEntries(list.map((one) => [one.id, one]));
/**
 * Levels are not looked at: a human bulwark gets all eleven entries, his ten by level and then
 * r_focus, even at level 1. Callers have to compare `lvl` themselves. The array is new with each
 * call, the records in it are shared.
 */
export const abilitiesOf = (path: PathId, race: RaceId): Ability[] =>
  list.filter(({ of }) => of === path || of === race);
