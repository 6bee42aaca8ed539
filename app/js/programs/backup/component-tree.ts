/*
 * Builds a two-level list of checkboxes, groups above their components, and tells which component
 * ids are ticked. The boxes themselves hold that choice: `ticked` reads them afresh, and
 * `syncGroups` derives the state of the group boxes from them. One listener on the root element
 * serves whatever rows `show` puts there, so nothing is bound again after a rebuild. Only the
 * disabled state is kept outside the boxes, because it must outlive them.
 */
import { BackupCatalog, type Component, groups } from '#shell/backup/catalogue.ts';
import { sizeText } from '#shell/backup/size-text.ts';
import { make } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';

interface ComponentTree {
  element: HTMLElement;
  readonly ticked: string[];
  /** Shows components with their sizes, all ticked or none. */
  show(sizes: ReadonlyMap<string, number>, isTicked: boolean): void;
  /** In place of components. */
  say(text: string): void;
  setDisabled(isDisabled: boolean): void;
}

const checkBox = (label: string, value = ''): [HTMLLabelElement, HTMLInputElement] => {
  const input = make('input');
  input.type = 'checkbox';
  input.value = value;
  return [make('label', 'checkbox', input, label), input];
};

/** A component that only the set knows, such as one of a game that is gone, is called by its id. */
const describe = (id: string): Component => BackupCatalog.byId(id) ?? { id, group: 'other', title: [id, id] };

/** Components below their groups. The box of a group stands for all of them. */
export function createComponentTree(onChange: () => void): ComponentTree {
  const element = make('div', 'sunken bk-tree');
  // The selector leaves out the box of the group itself, which would otherwise be counted among
  // its components and turn up in `ticked`.
  const boxesOf = (group: Element) => [...group.querySelectorAll<HTMLInputElement>('.bk-component input')];
  let isDisabled = false;

  /** A group is ticked when all its components are, half-ticked when some are. */
  function syncGroups(): void {
    for (const group of element.querySelectorAll('.bk-group')) {
      const boxes = boxesOf(group);
      const count = boxes.filter(({ checked }) => checked).length;
      // The label of the group stands before its components, so the first input found is the
      // group's own.
      const whole = group.querySelector('input') as HTMLInputElement;
      // With 2 of 3 ticked the box is unticked and indeterminate; with 3 of 3 it is ticked and no
      // longer indeterminate.
      whole.checked = count > 0 && count === boxes.length;
      whole.indeterminate = count > 0 && count < boxes.length;
    }
  }

  element.addEventListener('change', ({ target }) => {
    const box = target as HTMLInputElement;
    const group = box.closest('.bk-group');
    // Setting `checked` from code fires no change event, so a click on a group reaches `onChange`
    // once, however many boxes follow it.
    if (group && !box.closest('.bk-component')) for (const each of boxesOf(group)) each.checked = box.checked;
    syncGroups();
    onChange();
  });

  function setDisabled(isNow: boolean): void {
    isDisabled = isNow;
    element.classList.toggle('is-disabled', isNow);
    for (const box of element.querySelectorAll('input')) box.disabled = isNow;
  }

  return {
    element,
    get ticked() {
      return boxesOf(element).flatMap(({ checked, value }) => (checked ? [value] : []));
    },
    // Earlier ticks are lost here, and `onChange` is not called: callers refresh what depends on
    // the ticks themselves.
    show(sizes, isTicked) {
      const components = [...sizes.keys()].map(describe);
      const rows = groups.flatMap((group) => {
        const inner = components.filter((component) => component.group === group);
        if (inner.length === 0) return [];
        const named = inner.map((component) => [BackupCatalog.nameOf(component), component.id] as const);
        named.sort(([one], [other]) => one.localeCompare(other));
        const items = named.map(([name, id]) => {
          const [label, box] = checkBox(name, id);
          box.checked = isTicked;
          return make('div', 'bk-component', label, make('span', 'bk-size', sizeText(sizes.get(id) ?? 0)));
        });
        const [label] = checkBox(t(`backup.group.${group}`));
        return [make('div', 'bk-group', label, ...items)];
      });
      element.replaceChildren(...rows);
      syncGroups();
      // Fresh boxes start enabled, so the remembered state is applied to them again.
      setDisabled(isDisabled);
    },
    say(text) {
      element.replaceChildren(make('div', 'bk-empty', text));
    },
    setDisabled,
  };
}
