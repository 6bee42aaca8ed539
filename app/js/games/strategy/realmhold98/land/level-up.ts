/*
 * Turns the next step of a hero's rise into a question with buttons. `Heroes.nextUp` says which
 * step it is; the answer first applies the choice to the hero and then closes the step, and a
 * caller can ask again for the next one.
 */
import * as Heroes from '../rules/heroes.ts';
import type { GameState, Hero, Stat } from '../rules/types.ts';
import { PERKS, RANKS, SKILLS, TALENTS, tellSkill } from '../tables/skills.ts';
import type { Choice } from './questions.ts';

const stats: Readonly<Record<Stat, string>> = { atk: 'Атака', def: 'Защита', power: 'Сила', wis: 'Мудрость' };

/**
 * Each button begins with the id that `pick` receives. For cards, perks and talents it is the
 * place in the offered list, so "1" means the second.
 */
interface LevelQuestion {
  title: string;
  lines: string[];
  buttons: Choice[];
  pick(id: string): void;
}

/** The next choice of a hero who has learnt enough; nothing when there is none. */
export function levelQuestion(state: GameState, hero: Hero): LevelQuestion | null {
  const up = Heroes.nextUp(state, hero);
  if (!up) return null;
  const title = `${hero.name}: ${up.level}-й уровень`;
  // Raising the version tells whatever is keyed by it that the hero has changed.
  const close = () => {
    Heroes.closeUp(hero);
    state.ver++;
  };
  if (up.step === 'card')
    return {
      title,
      lines: [`${stats[up.stat]} +1. Чему учиться дальше?`],
      buttons: up.cards.map(({ skill, rank }, at) => [
        String(at),
        `${SKILLS[skill]!.name}, ${RANKS[rank]!.toLowerCase()}. ${tellSkill(skill, rank)}`,
      ]),
      pick: (id) => {
        Heroes.pickCard(hero, Number(id));
        close();
      },
    };
  if (up.step === 'perk')
    return {
      title,
      lines: ['К навыку прилагается привычка.'],
      buttons: up.perks.map((perk, at) => [String(at), `${PERKS[perk]!.name}. ${PERKS[perk]!.about}`]),
      pick: (id) => {
        Heroes.pickPerk(hero, Number(id));
        close();
      },
    };
  if (up.step === 'talent')
    return {
      title,
      lines: ['Дар народа, один из двух. Навсегда.'],
      buttons: up.talents.map((talent, at) => [String(at), `${TALENTS[talent]!.name}. ${TALENTS[talent]!.about}`]),
      pick: (id) => {
        Heroes.pickTalent(hero, Number(id));
        close();
      },
    };
  // Nothing to choose here: the only button just closes the step, and its id is ignored.
  return { title, lines: [`${stats[up.stat]} +1.`], buttons: [['ok', 'Хорошо']], pick: close };
}
