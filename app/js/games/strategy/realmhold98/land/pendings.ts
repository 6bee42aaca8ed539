/*
 * Carries an open question of the rules to whoever must answer it and hands the answer back to the
 * rules. For a person, ask turns state.pending into a modal, and the callback of that modal sends
 * the chosen id to the rules and the resulting events to take. For a computer, answerForOthers
 * picks the answer itself and settles any battle that follows, without a modal and without take.
 */
import * as Adventure from '../rules/adv.ts';
import { resolve } from '../rules/ai/turn.ts';
import { obj } from '../rules/realm.ts';
import type { GameEvent, GameState } from '../rules/types.ts';
import { answer } from '../rules/visits.ts';
import { OBJ } from '../tables/objects.ts';
import type { Questions } from './questions.ts';
import type { Tips } from './tips.ts';
import { armyLine } from './words.ts';

/** Puts to people what the rules want to know, and answers for computers. */
export class Pendings {
  private readonly state: GameState;
  private readonly questions: Questions;
  private readonly tips: Tips;
  private readonly take: (events: readonly GameEvent[]) => void;

  constructor(state: GameState, questions: Questions, tips: Tips, take: (events: readonly GameEvent[]) => void) {
    this.state = state;
    this.questions = questions;
    this.tips = tips;
    this.take = take;
  }

  /** A scene had come between a computer's hero and his answer. */
  answerForOthers(): void {
    // A town is answered with false, a choice with the ai key it carries, and whatever is left
    // with 'gold'.
    const { state } = this;
    const { pending } = state;
    const events =
      pending?.kind === 'town'
        ? Adventure.answerTown(state, false)
        : answer(state, pending?.kind === 'choice' ? pending.ai : 'gold');
    // Battles are resolved on the spot; the other events are passed over here.
    for (const event of events) if (event.t === 'battle') resolve(state, event);
  }

  ask(): void {
    const { state } = this;
    const { pending } = state;
    // With nothing pending no modal opens, so a needless call does no harm.
    if (!pending) return;
    if (pending.kind === 'town') {
      // The place gives its own name if it has one, else the name of its type; an empty forecast
      // line is filtered out.
      const place = obj(state, pending.obj)!;
      this.questions.openModal(
        place.name ?? OBJ[place.t]!.name,
        [`Защитники: ${armyLine(place.garrison ?? []) || 'никого'}`, this.tips.forecastOf(place)].filter(Boolean),
        [
          ['yes', 'На приступ'],
          ['no', 'Отойти'],
        ],
        (id) => this.take(Adventure.answerTown(state, id === 'yes')),
      );
    } else if (pending.kind === 'chest')
      this.questions.openModal(
        'Сундук',
        ['Внутри золото. Можно оставить себе, а можно раздать людям: запомнят.'],
        [
          ['gold', `Золото ${pending.gold}`],
          ['xp', `Опыт ${pending.xp}`],
        ],
        (id) => this.take(answer(state, id)),
      );
    else
      this.questions.openModal(
        pending.title,
        pending.lines,
        pending.options.map(({ key, label, off }) => [key, label, off]),
        (id) => this.take(answer(state, id)),
      );
  }
}
