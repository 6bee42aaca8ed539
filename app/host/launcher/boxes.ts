import type { Pair } from '../update/texts.ts';
import { say } from './language.ts';
import { type ButtonPlan, focusDefault, make, makeButton, picture, titleButton } from './make.ts';

/** A box over the page; it answers with what its pressed button gives, or with nothing when it is closed. */
export function openBox<Answer>(
  layer: HTMLElement,
  title: string,
  contents: Node,
  buttons: readonly (Omit<ButtonPlan, 'act'> & { answer: Answer })[],
): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    const page = document.getElementById('launcher')!;
    const focused = document.activeElement as HTMLElement | null;
    const answer = (value?: Answer) => {
      layer.replaceChildren();
      page.inert = false;
      if (focused?.isConnected) focused.focus();
      else focusDefault(page);
      resolve(value);
    };
    const row = buttons.map((button) => makeButton({ ...button, act: () => answer(button.answer) }));
    const close = titleButton('close', ['Закрыть', 'Close'], () => answer());
    const box = make(
      'div',
      { className: 'win-window active launcher-box', role: 'dialog' },
      make('div', { className: 'win-titlebar' }, make('span', { className: 'win-titlebar-title' }, title), close),
      make('div', { className: 'launcher-box-body' }, contents),
      make('div', { className: 'dialog-buttons' }, ...row),
    );
    box.addEventListener('keydown', (event) => {
      if (event.key === 'Escape') answer();
    });
    page.inert = true; // What changes there meanwhile takes neither the focus nor a key.
    layer.replaceChildren(box);
    focusDefault(box);
  });
}

export async function ask(layer: HTMLElement, question: Pair): Promise<boolean> {
  const contents = make('div', { className: 'launcher-question' }, picture('warning'), make('p', {}, say(question)));
  const answer = await openBox(layer, 'Quorvex Orvane', contents, [
    { label: ['Да', 'Yes'], key: ['д', 'y'], answer: true, isDefault: true },
    { label: ['Нет', 'No'], key: ['н', 'n'], answer: false },
  ]);
  return answer ?? false;
}
