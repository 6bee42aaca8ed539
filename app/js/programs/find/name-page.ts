/*
 * Builds the page for the name, the contained text and the folder of a search. The list of places
 * is made from app.locations() plus at most one extra folder, set by browsing or by lookIn, and
 * each path passes through the list as JSON text. read() does more than read: it also puts the
 * name among the earlier ones, which all forms share.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { captionFor, checkBox, translatedButton, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import type { FilePath } from '#shell/files.ts';
import { askForFolder } from '#shell/folder-dialog.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { AppFind } from './find.ts';

/** Names looked for since the machine was switched on. */
const earlier: string[] = [];

/** What is looked for by its name or text, and where. */
export function createNamePage(app: AppFind, life: Lifetime) {
  /** A folder that the usual places lack. */
  let extra: FilePath | undefined;
  const named = createSelect({ items: earlier, editable: true }, life);
  const containing = make('input', 'field');
  const places = createSelect({ items: [] }, life);
  const browse = translatedButton('btn.browse', () => browseForFolder(), life);
  const deep = checkBox(translatedText('find.deep', life), true, () => {});

  const offered = () => {
    // Paths are compared by their joined text, so a usual place that is set as the extra one is
    // not listed twice.
    const usual = app.locations();
    const isKnown = !extra || usual.some(({ path }) => path.join() === extra?.join());
    return isKnown ? usual : [{ path: extra!, label: app.folderLabel(extra!), icon: 'folder' }, ...usual];
  };
  const showPlaces = () =>
    places.show(offered().map(({ path, label, icon }) => ({ label, icon, value: JSON.stringify(path) })));
  const folder = () => JSON.parse(places.value) as FilePath;
  // The list is filled first, so that the folder is among its entries when it is chosen.
  const lookIn = (path: FilePath) => {
    extra = path;
    showPlaces();
    places.value = JSON.stringify(path);
  };
  const browseForFolder = () => askForFolder({ text: t('find.browse'), path: folder(), onOk: lookIn });
  showInLanguage(life, showPlaces);

  return {
    lookIn,
    focus: () => named.element.querySelector('input')?.select(),
    content: () =>
      make(
        'div',
        'find-page',
        captionFor(named.element, 'find.named', life),
        named.element,
        captionFor(containing, 'find.containing', life),
        containing,
        captionFor(places.element, 'find.lookIn', life),
        make('div', 'find-row', places.element, browse),
        deep.element,
      ),
    // The chosen folder stays, and so does an extra one on the list.
    clear(): void {
      named.value = '';
      containing.value = '';
      deep.input.checked = true;
    },
    read() {
      const name = named.value.trim();
      // A new name goes to the front; one that is already there keeps its position.
      if (name && !earlier.includes(name)) earlier.unshift(name);
      named.show(earlier);
      // The name is trimmed but the contained text is not, so blanks around it count in the
      // search.
      return {
        named: name,
        folder: folder(),
        deep: deep.input.checked,
        names: app.wildcard(name),
        containing: containing.value,
      };
    },
  };
}
