/*
 * Builds the three pages of search conditions and turns them into one Conditions object. The
 * fields themselves hold the state; read gathers them when a search starts and returns undefined
 * if a date can't be read. Paths travel through the place list as JSON strings, so showPlaces,
 * lookInFolder, browseForFolder and read must agree on that form. A change of language fills the
 * lists again and rewrites the dates in the new format.
 */
import { readFileDate } from '../../lib/file-date.ts';
import type { Lifetime } from '../../lib/lifetime.ts';
import { createSelect } from '../../shell/controls/create-select.ts';
import { createSpin } from '../../shell/controls/create-spin.ts';
import { createTabs } from '../../shell/controls/create-tabs.ts';
import { translatedButton } from '../../shell/controls/form.ts';
import { type Label, make, showLabel } from '../../shell/controls/make.ts';
import type { FilePath } from '../../shell/files.ts';
import { askForFolder } from '../../shell/folder-dialog.ts';
import { i18n, showInLanguage, t } from '../../shell/texts.ts';
import { type AppFind, type Kind, kinds } from './find.ts';
import { type Conditions, readDay } from './search.ts';

export interface Form {
  element: HTMLElement;
  /** Nothing while a field holds something that is no date: it then has the focus. */
  read(): (Conditions & { named: string; folder: FilePath; deep: boolean }) | undefined;
  clear(): void;
  focus(): void;
  /** Looks in this folder, which need not be on the list yet. */
  lookIn(folder: FilePath): void;
}

/** Names looked for since the machine was switched on. */
const earlier: string[] = [];
/**
 * Shared by every form, so that field ids and radio group names never repeat within the page.
 */
let fieldCount = 0;

/**
 * Dates are written the way the current language does, month first in English and day first in
 * Russian.
 */
const day = (date: Date) =>
  date.toLocaleDateString(i18n.getLanguage() === 'en' ? 'en-US' : 'ru-RU', {
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
  });

/** What to look for, on three pages. */
export function createForm(app: AppFind, life: Lifetime): Form {
  // The last folder picked by browsing or through lookIn; places adds it to the usual ones when
  // they lack it.
  let extra: FilePath | undefined;
  const text = <T extends keyof HTMLElementTagNameMap>(tag: T, label: Label) => {
    const element = make(tag);
    showLabel(element, label, life);
    return element;
  };
  const caption = (key: string, control: HTMLElement) => {
    const label = text('label', () => t(key));
    // A composite control is searched for its inner input or select, since a label's htmlFor must
    // name the field itself. There has to be one, as the next line relies on it.
    const target = control.matches('input, select') ? control : control.querySelector<HTMLElement>('input, select');
    // An id that is already set is kept; only a field without one gets a new number.
    target!.id ||= `find-field-${++fieldCount}`;
    label.htmlFor = target!.id;
    return label;
  };
  const choice = (type: 'checkbox' | 'radio', key: string, group = '') => {
    const box = make('input');
    box.type = type;
    // Radio buttons exclude each other only when they share a name; checkboxes are made without
    // one.
    if (group) box.name = group;
    return {
      box,
      label: make(
        'label',
        type,
        box,
        text('span', () => t(key)),
      ),
    };
  };

  // Name and place.
  const named = createSelect({ items: earlier, editable: true }, life);
  const containing = make('input', 'field');
  const lookIn = createSelect({ items: [] }, life);
  const browse = translatedButton('btn.browse', () => browseForFolder(), life);
  const deep = choice('checkbox', 'find.deep');
  const places = () => {
    const usual = app.locations();
    // Paths are compared by their joined parts, since two arrays with equal content are still
    // different objects. An extra folder that is already among the usual ones isn't listed twice.
    const isKnown = !extra || usual.some(({ path }) => path.join() === extra?.join());
    return isKnown ? usual : [{ path: extra!, label: app.folderLabel(extra!), icon: 'folder' }, ...usual];
  };
  const namePage = () =>
    make(
      'div',
      'find-page',
      caption('find.named', named.element),
      named.element,
      caption('find.containing', containing),
      containing,
      caption('find.lookIn', lookIn.element),
      make('div', 'find-row', lookIn.element, browse),
      deep.label,
    );

  // Date.
  const group = `find-date-${++fieldCount}`;
  // Both buttons get the same numbered group name, so a second open form has a group of its own
  // and doesn't switch this one off.
  const anyDate = choice('radio', 'find.anyDate', group);
  const between = choice('radio', 'find.between', group);
  const [from, to] = [make('input', 'field find-date'), make('input', 'field find-date')];
  const dateFields = [from, to];
  // The date fields can be edited only while the "between" button is checked.
  const followDates = () => {
    for (const field of dateFields) field.disabled = !between.box.checked;
  };
  for (const { box } of [anyDate, between]) box.addEventListener('change', followDates);
  const datePage = () =>
    make(
      'div',
      'find-dates',
      anyDate.label,
      make(
        'div',
        'find-row',
        between.label,
        from,
        text('span', () => t('find.and')),
        to,
      ),
    );

  // Kind and size.
  const kind = createSelect({ items: [] }, life);
  // The arrow function puts off the use of followSize, which is declared only further down, until
  // the limit changes.
  const limit = createSelect({ items: [], onChange: () => followSize() }, life);
  const kilobytes = createSpin({ value: 10, min: 1, max: 99_999, width: 70 }, life);
  const followSize = () => {
    // "Any size" has an empty value, so the number is locked until "at least" or "at most" is
    // picked.
    kilobytes.disabled = !limit.value;
  };
  const morePage = () =>
    make(
      'div',
      'find-page',
      caption('find.kind', kind.element),
      kind.element,
      caption('find.size', limit.element),
      make(
        'div',
        'find-row',
        limit.element,
        kilobytes.element,
        text('span', () => t('find.kilobytes')),
      ),
    );

  const tabs = createTabs(
    {
      tabs: [
        { label: () => t('find.tabName'), content: namePage },
        { label: () => t('find.tabDate'), content: datePage },
        { label: () => t('find.tabMore'), content: morePage },
      ],
    },
    life,
  );

  // Setting checked or value from code fires no change event on an input, so followDates and
  // followSize are called by hand at the end to bring the locks into line.
  function clear(): void {
    named.value = '';
    containing.value = '';
    deep.box.checked = true;
    anyDate.box.checked = true;
    from.value = day(new Date(1998, 0, 1));
    to.value = day(new Date());
    kind.value = '';
    limit.value = '';
    followDates();
    followSize();
  }

  const lookInFolder = (folder: FilePath) => {
    extra = folder;
    // The list must hold the folder before its value is selected, so extra is set and the places
    // are shown first.
    showPlaces();
    lookIn.value = JSON.stringify(folder);
  };
  // The folder now selected is decoded from its JSON and offered as the starting point of the
  // dialog.
  const browseForFolder = () =>
    askForFolder({ text: t('find.browse'), path: JSON.parse(lookIn.value) as FilePath, onOk: lookInFolder });
  const showPlaces = () =>
    lookIn.show(places().map(({ path, label, icon }) => ({ label, icon, value: JSON.stringify(path) })));

  showInLanguage(life, () => {
    // The dates are read before the fields are rewritten. Text that can't be read as a date stays
    // exactly as the user typed it.
    const written = dateFields.map((field) => readFileDate(field.value));
    showPlaces();
    kind.show([
      { label: t('find.kindAny'), value: '' },
      ...kinds.map((value) => ({ label: t(`find.kind.${value}`), value })),
    ]);
    limit.show([
      { label: t('find.anySize'), value: '' },
      { label: t('find.atLeast'), value: 'atLeast' },
      { label: t('find.atMost'), value: 'atMost' },
    ]);
    dateFields.forEach((field, index) => {
      const date = written[index];
      if (date) field.value = day(date);
    });
  });
  // This runs after the lists have been declared and set up, as clear selects values in them and
  // uses followDates and followSize.
  clear();

  /** Goes to a date that cannot be read. */
  function readDates(): Conditions['dates'] | null {
    // Undefined means that no date condition is wanted, while null means that a field can't be
    // read; read gives up only on null.
    if (!between.box.checked) return undefined;
    const [first, last] = dateFields.map((field) => readDay(field.value.trim()));
    // Dates entered in reverse are swapped, so a first date later than the last still gives a
    // range with from before to.
    if (first && last) return first <= last ? { from: first, to: last } : { from: last, to: first };
    // Index 1 is the date page. It has to be brought up before the faulty field is selected; if
    // both are unreadable, the first one gets the selection.
    tabs.choose(1);
    (first ? to : from).select();
    return null;
  }

  return {
    element: tabs.element,
    clear,
    lookIn: lookInFolder,
    focus: () => named.element.querySelector('input')?.select(),
    read() {
      const dates = readDates();
      // This check comes first, so a failed read leaves the list of earlier names untouched.
      if (dates === null) return undefined;
      const name = named.value.trim();
      // New names go to the front; an empty name or one already listed changes nothing, and a
      // repeated name keeps its old position.
      if (name && !earlier.includes(name)) earlier.unshift(name);
      named.show(earlier);
      // The size limit is keyed by the choice and turned into bytes: "at least" with 10 gives {
      // atLeast: 10240 }, and no limit gives an empty object. Case matching comes from the app,
      // not from a field in this form.
      return {
        named: name,
        folder: JSON.parse(lookIn.value) as FilePath,
        deep: deep.box.checked,
        names: app.wildcard(name),
        containing: containing.value,
        matchCase: app.matchCase,
        kind: kind.value as Kind | '',
        dates,
        size: limit.value ? { [limit.value]: kilobytes.value * 1024 } : {},
      };
    },
  };
}
