/*
 * Draws a `View` as an icon, lines of text, a progress bar and a row of buttons. `show` rebuilds
 * everything and ends with `move`. Called alone, `move` changes just the bar, the count and the
 * lower line, so frequent reports leave the buttons standing.
 */
import { say } from './language.ts';
import { type ButtonPlan, make, makeButton, picture } from './make.ts';
import { nothing, type View } from './states.ts';

function iconOf({ icon }: View): Node {
  // A view that names no icon gets the general update picture; only `download` is put together
  // from several.
  if (icon !== 'download') return picture(icon ?? 'orvane-update');
  return make(
    'div',
    { className: 'launcher-flight' },
    picture('voyant'),
    make('span', { className: 'launcher-sheet' }, picture('file-txt', 16)),
    picture('folder'),
  );
}

/** The upper group of the page: what is going on, and what can be done about it. */
export class StateBox {
  readonly element = make('div', { className: 'launcher-state' });
  /** Whether the machine is switched on after an update; the user may tick it off. */
  startsAfterwards = true;

  show(view: View, buttons: readonly ButtonPlan[]): void {
    const line = (className: string, pair = nothing) => make('p', { className, textContent: say(pair) });
    const bar = make('div', { className: 'progress' }, make('div', { className: 'progress-bar' }));
    const count = make('span', { className: 'launcher-count' });
    const progress = make('div', { className: 'launcher-progress' }, bar, count);
    // Undefined hides the bar, while 0 shows it empty. `move` does not touch this, so a view that
    // begins to have progress needs a `show`.
    progress.hidden = view.progress === undefined;
    const row = make('div', { className: 'launcher-buttons' }, ...buttons.map(makeButton));
    if (view.offersStart) row.prepend(this.startBox());
    this.element.replaceChildren(
      make('div', { className: 'launcher-icon' }, iconOf(view)),
      make(
        'div',
        { className: 'launcher-lines' },
        line('launcher-head', view.head),
        line('', view.line),
        progress,
        line('launcher-sub', view.sub),
        ...(view.warning ? [line('launcher-warning', view.warning)] : []),
      ),
      row,
    );
    // The count is still empty and the bar has no width until this call fills them.
    this.move(view);
  }

  /** Brings what changes all the time up to date. */
  move({ progress = 0, count = nothing, sub = nothing }: View): void {
    const find = (selector: string) => this.element.querySelector<HTMLElement>(selector)!;
    // A progress of 0.25 becomes a width of 25%.
    find('.progress-bar').style.width = `${progress * 100}%`;
    find('.launcher-count').textContent = say(count);
    find('.launcher-sub').textContent = say(sub);
  }

  private startBox(): HTMLElement {
    const box = make('input', { type: 'checkbox', checked: this.startsAfterwards });
    // The box is thrown away at the next `show`; the field carries the user's choice over to the
    // box that replaces it.
    box.addEventListener('change', () => {
      this.startsAfterwards = box.checked;
    });
    const label = say(['Запустить Orvane после установки', 'Run Orvane after installing']);
    return make('label', { className: 'checkbox' }, box, label);
  }
}
