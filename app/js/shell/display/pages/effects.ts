/*
 * Builds the page for the desktop icons and the visual effects. One slot of the row is the chosen
 * one, and both buttons, a double click and Enter act on it. Changes go into the draft, whose
 * follower redraws the pictures and check boxes; the choice of a slot is kept here and marked by
 * choose.
 */
import type { Lifetime } from '../../../lib/lifetime.ts';
import { checkBox, group, pushButton } from '../../controls/form.ts';
import { make, picture } from '../../controls/make.ts';
import { iconSlots } from '../../desktop/built-in.ts';
import { t } from '../../texts.ts';
import type { Draft } from '../draft.ts';
import { effectFlags } from '../settings.ts';

export function effectsPage(draft: Draft, life: Lifetime): HTMLElement {
  let chosen = 0;
  const slots = iconSlots.map((slot) => {
    const element = make('div', 'icon-slot', make('div', 'icon-slot-picture'), make('div', '', t(`disp.slot.${slot}`)));
    element.dataset.slot = slot;
    return element;
  });
  const row = make('div', 'icon-slots sunken', ...slots);
  row.tabIndex = 0;

  const choose = (index: number) => {
    // Keeps the index within the row: left from slot 0 asks for -1 and stays at 0.
    chosen = Math.min(slots.length - 1, Math.max(0, index));
    slots.forEach((slot, at) => {
      slot.classList.toggle('is-chosen', at === chosen);
    });
    slots[chosen]?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  };
  const setIcon = (icon: string) => {
    const slot = iconSlots[chosen]!;
    // A new object is needed here. The draft starts with the very desktopIcons object of the saved
    // settings and compares by identity, so a change inside it would alter both and go unnoticed.
    const { [slot]: _, ...others } = draft.working.desktopIcons;
    // Only icons that differ from the usual one are stored. An empty name, or the slot's own,
    // removes the entry, and the slot then shows the picture named after itself.
    draft.change({ desktopIcons: icon && icon !== slot ? { ...others, [slot]: icon } : others });
  };
  const changeIcon = () => {
    const slot = iconSlots[chosen]!;
    window.appDialogs.openIconPicker(draft.working.desktopIcons[slot] ?? slot, setIcon);
  };

  row.addEventListener('pointerdown', ({ target }) => {
    // A press on the gap between slots gives -1 and leaves the choice as it is.
    const index = slots.findIndex((slot) => slot.contains(target as Node));
    if (index >= 0) choose(index);
  });
  row.addEventListener('dblclick', changeIcon);
  row.addEventListener('keydown', (event) => {
    if (event.key === 'ArrowRight') choose(chosen + 1);
    else if (event.key === 'ArrowLeft') choose(chosen - 1);
    else if (event.key === 'Enter') changeIcon();
    else return;
    event.preventDefault();
    event.stopPropagation();
  });
  const change = pushButton(t('disp.changeIcon'), changeIcon);
  const usual = pushButton(t('disp.defaultIcon'), () => setIcon(''));

  // The boxes start unticked; the first run of the follower below sets them from the draft.
  const boxes = effectFlags.map((flag) => ({
    flag,
    ...checkBox(t(`disp.${flag}`), false, (isOn) => draft.change({ [flag]: isOn })),
  }));

  draft.follow(life, () => {
    const { desktopIcons } = draft.working;
    slots.forEach((slot, index) => {
      const key = iconSlots[index]!;
      slot.firstElementChild?.replaceChildren(picture(desktopIcons[key] ?? key, 32));
    });
    for (const { flag, input } of boxes) input.checked = Boolean(draft.working[flag]);
  });
  choose(0);

  return make(
    'div',
    'sheet-page',
    group(t('disp.desktopIcons'), row, make('div', 'sheet-row is-right', change, usual)),
    make(
      'fieldset',
      'group disp-checks',
      make('legend', '', t('disp.visualEffects')),
      ...boxes.map(({ element }) => element),
    ),
  );
}
