/*
 * Runs a conversation on a page over the town. startDialogue builds a Talk and its panel, speak
 * shows the waiting lines one at a time, and an answer goes back into the same Talk, which then
 * either says more or is handed to finish. The Talk carries the state throughout, so the panel is
 * reused and only its inner markup is replaced.
 */
import { make } from '#lib/make.ts';
import type { Actor } from '../rules/actor.ts';
import { esc } from '../rules/core.ts';
import { type Option, Talk, topicOf } from '../rules/talk.ts';
import { SKILLS, STATS } from '../tables/person.ts';
import type { UI } from '../ui.ts';
import type { OpenPage } from './pages.ts';
import { openBarter } from './trade.ts';

/**
 * Skills are searched before stats; an id found in neither table is shown as talons.
 */
const nameOfCheck = (k: string): string => [...SKILLS, ...STATS].find(({ id }) => id === k)?.name ?? 'Талоны';

export function startDialogue(ui: UI, actor: Actor): void {
  const game = ui.game!;
  ui.bookmark.keep(); // Whoever leaves in the middle is spoken to again.
  const talk = new Talk(game, topicOf(actor), actor);
  // Decided before the page is made, so a talk that ends without a word leaves nothing to take
  // down.
  if (talk.state === 'end' && talk.said.length === 0) return;
  const el = ui.pages.make('zp-talk');
  el.classList.add('is-talk');
  const panel: OpenPage = {
    el,
    modal: true,
    onClose: () => {
      ui.eyes.talkTo(undefined);
      ui.audio.stopSpeech();
    },
    // Digit3 and Numpad3 both press the third button, index 2. A digit with no button behind it is
    // used up as well.
    key(code) {
      const digit = /^(?:Digit|Numpad)([1-9])$/.exec(code);
      if (digit) el.querySelectorAll<HTMLButtonElement>('.zp-btn')[Number(digit[1]) - 1]?.click();
      return !!digit;
    },
  };
  speak(ui, panel, talk);
  ui.pages.open(panel);
  // The focus asked for inside speak came before the page was in the document, so it is asked for
  // again here.
  el.querySelector<HTMLElement>('.zp-btn')?.focus({ preventScroll: true });
}

/** Shows what is said, one after the other, then what can be answered. */
export function speak(ui: UI, panel: OpenPage, talk: Talk): void {
  const box = panel.el.firstElementChild!;
  const lines = [...talk.said];
  const next = () => {
    const line = lines.shift();
    if (!line) {
      finish(ui, panel, talk);
      return;
    }
    const who = line.who ?? talk.speaker;
    // Someone who speaks from another cell cannot be looked at; the eyes then stay on the talk's
    // own speaker.
    ui.eyes.talkTo(who?.cell === ui.game!.cell.id ? who : talk.speaker);
    const isLast = lines.length === 0;
    box.innerHTML = `<h3>${esc(who?.name ?? '')}</h3><p>${esc(line.text)}</p><div class="zp-answers"></div>`;
    const answers = box.querySelector('.zp-answers')!;
    // With lines left the button shows the next one; in a finished talk it finds none and so
    // reaches finish.
    if (!isLast || (talk.state === 'end' && talk.options.length === 0)) answers.append(button('Дальше', next));
    else if (talk.state !== 'talk') answers.append(button('Дальше', () => finish(ui, panel, talk)));
    else for (const [at, option] of talk.options.entries()) answers.append(answer(ui, panel, talk, option, at));
    answers.querySelector<HTMLElement>('button')?.focus({ preventScroll: true });
  };
  next();
}

const button = (text: string, act: () => void): HTMLButtonElement => {
  const one = make('button', 'zp-btn', text);
  one.type = 'button';
  one.addEventListener('click', act);
  return one;
};

function answer(ui: UI, panel: OpenPage, talk: Talk, option: Option, at: number): HTMLButtonElement {
  const { check, text } = option;
  // A failed check only marks the answer; it can still be chosen.
  const mark = check ? `[${nameOfCheck(check.k)} ${check.n}${talk.passes(option) ? '' : ', не хватает'}] ` : '';
  const one = button(`${at + 1}. ${mark}${text}`, () => {
    ui.audio.uiSound('click');
    talk.choose(option);
    if (talk.said.length > 0) speak(ui, panel, talk);
    else finish(ui, panel, talk);
  });
  if (check && !talk.passes(option)) one.classList.add('is-hard');
  return one;
}

function finish(ui: UI, panel: OpenPage, { state, speaker }: Talk): void {
  // State and speaker were read before the close, and the talk page goes before the barter page
  // opens.
  if (state === 'talk') return;
  ui.pages.close(panel);
  if (state === 'trade' && speaker) openBarter(ui, speaker);
}
