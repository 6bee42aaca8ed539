import { escape } from '#lib/escape.ts';
import { hasLetter } from '#shell/sites/showing.ts';
import { onPress } from './press.ts';

/** Stands under what the visitor has written himself. */
export const mendLink = (id: string | number, label = 'снять или поправить'): string =>
  `<a href="#" class="web-mend" data-mend="${escape(id)}">[${label}]</a>`;

/**
 * A press on such a link takes the entry down and puts its texts into the form again, to be sent once more or left alone.
 * `takeDown` shows the page without it and answers what stood there; nothing when the disk refuses. A form in which
 * somebody is writing takes no other text.
 */
export function bindMending(container: HTMLElement, form: string, takeDown: (id: string) => object | undefined): void {
  const fields = () => [
    ...container.querySelectorAll<HTMLInputElement>(`${form} input, ${form} textarea, ${form} select`),
  ];
  onPress(container, '[data-mend]', ({ dataset }) => {
    const isBusy = hasLetter(container.querySelector(form) ?? container);
    const entry = isBusy ? {} : Object(takeDown(dataset.mend ?? ''));
    for (const field of fields()) if (typeof entry[field.name] === 'string') field.value = entry[field.name];
    fields()
      .find((field) => field.matches('textarea'))
      ?.focus();
  });
}
