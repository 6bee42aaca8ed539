import { SKILLS } from '../data/tables.ts';
import * as story from '../rules/story.ts';
import { chanceOf } from '../rules/story.ts';
import type { UI } from '../ui.ts';
import { button, make } from './parts.ts';

/** What is said, and what can be answered. */
export function drawDialog(ui: UI): void {
  const { game, layer } = ui;
  const dialog = game?.dialog;
  if (!game || !dialog?.node) return;
  const answers = dialog.replies.map((reply, at) => {
    const answer = button('', () => choose(ui, at));
    answer.append(make('small', '', `${at + 1}`));
    if (reply.check) {
      const { skill } = reply.check;
      const name = skill in SKILLS ? SKILLS[skill as 'per'].n : 'Свойство';
      answer.append(make('i', '', `${name} ${reply.check.dc}, ${Math.round(chanceOf(game, reply.check) * 100)} %`));
    }
    answer.append(reply.text);
    return answer;
  });
  const name = dialog.speaker.name;
  const box = make(
    'section',
    `orb-talk ${name ? '' : 'is-told'}`,
    ...(name ? [make('h3', '', name)] : []),
    make('p', '', dialog.text),
    make('div', 'orb-answers', ...answers),
  );
  layer.replaceChildren(box);
  ui.root.focus({ preventScroll: true });
}

export function choose(ui: UI, at: number): void {
  if (!ui.game?.dialog?.replies[at]) return;
  ui.sfx('click');
  story.choose(ui.game, at);
  ui.handleEvents();
}
