/*
 * Puts the effects of an ability into Russian words, in two degrees of detail. The short form
 * names the kinds of effect without numbers; the long form sends each effect through effectText,
 * which falls back on the bare word for kinds that have no wording of their own. Both begin with
 * whom the ability aims at, and both name damage by its element.
 */
import { AIMS, ELEMENTS, STATS } from '../data/elements.ts';
import type { Ability, Character, Effect, EffectKind, ElementId } from './types.ts';

const percent = (share: number) => `${Math.round(share * 100)}%`;

/** What an effect is called where no numbers stand. */
export const effectWords: Readonly<Record<Exclude<EffectKind, 'hit'>, string>> = {
  heal: 'лечение',
  shield: 'щит',
  up: 'усиление',
  down: 'ослабление',
  burn: 'след',
  rush: 'ход раньше',
  delay: 'ход позже',
  power: 'энергия',
  point: 'очко навыка',
  clean: 'очищение',
  strip: 'снятие усилений',
  taunt: 'внимание на себя',
  stun: 'оцепенение',
  fear: 'новый страх',
  leech: 'возврат здоровья',
  revive: 'возвращение упавшего',
  again: 'ещё один ход',
  crack: 'удар по защите',
  call: 'подмога',
};

export const damageWord = (elem: ElementId): string => `${ELEMENTS[elem].name.toLowerCase()} урон`;

/** As the official site has it: whom it meets, and with what. */
export function summary({ to, fx }: Pick<Ability, 'to' | 'fx'>, elem: ElementId): string {
  const words = fx.map(([kind]) => (kind === 'hit' ? damageWord(elem) : effectWords[kind]));
  // The Set tells a repeated word once and keeps the order: two blows and a shield read as damage,
  // shield.
  return `${AIMS[to]}: ${[...new Set(words)].join(', ')}.`;
}

/**
 * Power multiplies blows, healing, shields and burns only: a hit of 0.8 at power 1.5 reads 120%.
 * Chances, durations and changes of stats stand as they are.
 */
export function effectText(effect: Effect, elem: ElementId, power = 1): string {
  switch (effect[0]) {
    case 'hit':
      return `${damageWord(elem)} ${percent(effect[1] * power)}${effect[2] ? `, ${effect[2]} раза по случайным врагам` : ''}`;
    case 'heal':
      return `возвращает ${percent(effect[1] * power)} здоровья лечащего`;
    case 'shield':
      return `щит в ${percent(effect[1] * power)} здоровья`;
    case 'up':
    case 'down':
      // Only a lowered stat gets the minus. For vuln the sign is a plus either way, since
      // weakening somebody raises it.
      return `${STATS[effect[1]].name.toLowerCase()} ${(effect[0] === 'up') === (effect[1] !== 'vuln') || effect[1] === 'vuln' ? '+' : '−'}${percent(effect[2])} (${effect[3]} хода)`;
    case 'burn':
      return `${ELEMENTS[elem].burn}: ${percent(effect[1] * power)} за ход (${effect[2]} хода)`;
    case 'rush':
      return effect[1] >= 1 ? 'ходит сразу' : `ход раньше на ${percent(effect[1])}`;
    case 'delay':
      return `ход позже на ${percent(effect[1])}`;
    case 'power':
      return `${effect[1]} энергии`;
    case 'stun':
      return `цепенеет с шансом ${percent(effect[1])}`;
    case 'fear':
      return `начинает бояться ${ELEMENTS[elem].what}`;
    case 'revive':
      return `поднимает упавшего с ${percent(effect[1])} здоровья`;
    default:
      return effectWords[effect[0]];
  }
}

/** With all numbers, for whoever wants to know exactly. */
export const describe = (
  { to, fx }: Pick<Ability, 'to' | 'fx'>,
  { elem }: Pick<Character, 'elem'>,
  power = 1,
): string => `${AIMS[to]}: ${fx.map((effect) => effectText(effect, elem, power)).join('; ')}.`;
