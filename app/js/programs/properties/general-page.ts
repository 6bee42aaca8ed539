/*
 * Builds the page that shows what a file or folder is, where it lies, how large it is and when it
 * changed, with a name field and attribute boxes to edit. An edit only reports a change to the
 * dialog; nothing is written to the file here. The dialog collects the result through `read`,
 * which looks at the controls at the moment it is called. The facts are bound to the window's
 * `life` and are written again when the language changes.
 */
import { developerOf } from '#shell/catalogue/developer.ts';
import { translatedText } from '#shell/controls/form.ts';
import { make, showLabel } from '#shell/controls/make.ts';
import { type FileAttributes, vfs } from '#shell/files.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { attributes, hasAttribute } from './attributes.ts';
import { datesFor, dosName, formatDate, formatNumber, pathString, sizeLine, usedBytes } from './facts.ts';
import { fact, separator } from './rows.ts';
import type { Dialog, DialogPage } from './window.ts';

export function createGeneralPage(dialog: Dialog): DialogPage<'name' | 'attrs'> {
  const { app, item, folder, window: owner } = dialog;
  const { life } = owner;
  const explorer = window.appExplorer;
  const isFolder = item.children !== undefined || item.type === 'folder';
  const fileName = item.name ?? item.key;

  const name = make('input', 'field');
  name.value = fileName;
  name.addEventListener('input', () => dialog.change());
  // A fixed item shows its display name as plain text, and the input made above stays out of the
  // page.
  const shownName = dialog.isFixed
    ? make('span', 'properties-value', vfs.getNodeDisplayName(item, item.key) ?? fileName)
    : name;

  const boxes = attributes.map((attribute) => {
    const box = make('input');
    box.type = 'checkbox';
    // An attribute that was never set falls back to its default, so a plain file shows the archive
    // box ticked while a folder does not.
    box.checked = hasAttribute(item, attribute);
    box.disabled = dialog.isFixed;
    box.addEventListener('change', () => dialog.change());
    const label = translatedText(`properties.${attribute}`, life);
    return { attribute, box, label: make('label', 'checkbox', box, label) };
  });

  function sizes(): Node[] {
    if (!isFolder) {
      // The explorer's answer wins, even when it is 0; the length of the content is the next
      // choice, and a negative answer is shown as 0.
      const size = Math.max(0, explorer?.getItemSizeBytes?.(item) ?? item.content?.length ?? 0);
      return fact('properties.size', () => sizeLine(size, usedBytes(size)), life);
    }
    const { files, folders, bytes, used } = app.folderStats(item);
    return [
      ...fact('properties.size', () => sizeLine(bytes, used), life),
      ...fact('properties.contains', () => t('properties.counts', formatNumber(files), formatNumber(folders)), life),
    ];
  }

  function game(): Node[] {
    const entry = app.gameFor(item.key, item.app);
    if (!entry) return [];
    const key = entry.isApp ? 'properties.program' : 'properties.game';
    const known = [entry.title ?? entry.name ?? entry.id, developerOf(entry), entry.genre && inLanguage(entry.genre)];
    return fact(key, () => known.filter(Boolean).join(', '), life);
  }

  // The explorer shows one for files without a date, too: both must say the same.
  const dates = datesFor(fileName, { date: explorer?.getItemModifiedStr?.(item) || item.date });
  // The attributes caption takes only the first node of `fact`, since the boxes stand in place of
  // a value.
  const element = make(
    'div',
    'properties-page',
    dialog.iconBox(),
    shownName,
    separator(),
    ...fact('properties.type', () => explorer?.getItemTypeDesc?.(item) ?? '', life),
    ...fact('properties.location', () => pathString(folder), life),
    ...sizes(),
    ...game(),
    separator(),
    ...fact('properties.dosName', () => dosName(fileName, isFolder), life),
    ...fact('properties.created', () => formatDate(dates.created, true), life),
    ...fact('properties.modified', () => formatDate(dates.modified, true), life),
    ...fact('properties.accessed', () => formatDate(dates.accessed, false), life),
    separator(),
    ...fact('properties.attributes', () => '', life).slice(0, 1),
    make('div', 'properties-attributes', ...boxes.map(({ label }) => label)),
  );
  if (isFolder && !dialog.isFixed && window.appDialogs) {
    const change = make('button');
    showLabel(change, () => t('properties.changeIcon'), life);
    change.addEventListener('click', () => dialog.changeIcon());
    element.append(make('div', 'properties-buttons', change));
  }
  return {
    element,
    // A fixed item gives back its own name, not the text of the unseen input. Each box yields an
    // explicit true or false, so an archive mark that was only implied comes out as set.
    read: () => ({
      name: dialog.isFixed ? fileName : name.value,
      attrs: Object.fromEntries(boxes.map(({ attribute, box }) => [attribute, box.checked])) as FileAttributes,
    }),
  };
}
