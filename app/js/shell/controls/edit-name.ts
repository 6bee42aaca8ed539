import type { Lifetime } from '../../lib/lifetime.ts';
import { t } from '../texts.ts';
import { make } from './make.ts';

/** Lets the user change a name where it stands. `onDone` gets the new name; Escape, an empty or the same name do nothing. */
export function editName(text: HTMLElement, onDone: (name: string) => void, owner: Lifetime): void {
  const life = owner.child();
  const { signal } = life;
  const name = text.textContent;
  const input = make('input', 'name-editor');
  input.value = name;
  input.ariaLabel = t('menu.rename');
  input.size = 1;
  text.replaceChildren(input);
  text.classList.add('is-edited');
  life.onEnd(() => {
    text.classList.remove('is-edited');
    text.textContent = name;
  });

  const grow = () => {
    input.style.width = '0';
    input.style.width = `${Math.max(30, input.scrollWidth + 8)}px`;
  };
  const finish = (isWanted: boolean) => {
    if (life.ended) return;
    const wanted = input.value.trim();
    const hadKeys = document.activeElement === input;
    life.end();
    if (hadKeys) text.closest<HTMLElement>('[tabindex]')?.focus({ preventScroll: true }); // Back to the list or tree.
    if (isWanted && wanted && wanted !== name) onDone(wanted);
  };
  input.addEventListener('input', grow, { signal });
  input.addEventListener('blur', () => finish(true), { signal });
  input.addEventListener(
    'keydown',
    (event) => {
      event.stopPropagation(); // The keys are not for the list around it.
      if (event.key !== 'Enter' && event.key !== 'Escape') return;
      event.preventDefault(); // Or the same Enter would press the button of a message that `onDone` opens.
      finish(event.key === 'Enter');
    },
    { signal },
  );
  for (const kept of ['pointerdown', 'dblclick', 'contextmenu']) {
    input.addEventListener(kept, (event) => event.stopPropagation(), { signal });
  }
  grow();
  input.focus();
  const end = name.lastIndexOf('.'); // The kind of a file normally stays.
  input.setSelectionRange(0, end > 0 ? end : name.length);
}
