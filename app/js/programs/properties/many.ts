/*
 * Opens one property sheet for several items of a folder and shows their type, place, total size
 * and attributes. Clicking a box records the choice in `changes`, which the page and `apply`
 * share. The files stay as they are until `apply` merges the choices into their nodes and saves
 * the file system once at the end.
 */
import './properties.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { checkBox } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { type FileAttributes, type FilePath, type FolderItem, vfs } from '#shell/files.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { t } from '#shell/texts.ts';
import { attributes, hasAttribute } from './attributes.ts';
import { formatNumber, pathString, sizeLine } from './facts.ts';
import type { AppFileProperties } from './properties.ts';
import { fact, separator } from './rows.ts';
import { isFixed } from './window.ts';

/** What several items have in common, and how large they are together. */
export function openManyProperties(app: AppFileProperties, items: readonly FolderItem[], folder: FilePath): void {
  // Holds only the attributes that were clicked. One left alone stays absent, so items that differ
  // in it keep their own values.
  const changes: FileAttributes = {};
  const sheet = openPropertySheet({
    id: `app_properties_many_${folder.join('/')}`,
    title: 'properties.manyTitle',
    icon: 'folder',
    width: 368,
    height: 212,
    pages: [{ title: 'properties.general', content: (life) => createPage(life) }],
    apply: () => {
      for (const { key } of items) {
        // Looked up anew, as an item may have been removed or renamed while the sheet was open;
        // such items are passed over.
        const node = vfs.resolvePath([...folder, key]);
        if (!node) continue;
        const before = Object.fromEntries(attributes.map((each) => [each, hasAttribute(node, each)]));
        // `changes` comes last so that the clicked boxes win over the earlier values.
        node.attrs = { ...before, ...changes };
      }
      vfs.saveToStorage();
    },
  });

  function createPage(life: Lifetime): HTMLElement {
    // A folder made up for the count lets `folderStats` sum just the chosen items.
    const { files, folders, bytes, used } = app.folderStats({
      type: 'folder',
      children: Object.fromEntries(items.map((item) => [item.key, item])),
    });
    const types = new Set(items.map((item) => window.appExplorer?.getItemTypeDesc?.(item) ?? ''));
    const boxes = attributes.map((attribute) => {
      const holders = items.filter((item) => changes[attribute] ?? hasAttribute(item, attribute)).length;
      const { element, input } = checkBox(t(`properties.${attribute}`), holders === items.length, (isOn) => {
        changes[attribute] = isOn;
        sheet?.setChanged(true);
      });
      // Two holders among five items give the mixed state; none or all five give a plain empty or
      // ticked box.
      input.indeterminate = holders > 0 && holders < items.length;
      input.disabled = items.some((item) => isFixed(item, folder));
      return element;
    });
    return make(
      'div',
      'properties-page',
      picture('folder', 32),
      make('span', '', t('properties.counts', formatNumber(files), formatNumber(folders))),
      separator(),
      ...fact('properties.type', () => (types.size === 1 ? ([...types][0] ?? '') : t('properties.manyTypes')), life),
      ...fact('properties.location', () => pathString(folder), life),
      ...fact('properties.size', () => sizeLine(bytes, used), life),
      separator(),
      ...fact('properties.attributes', () => '', life).slice(0, 1),
      make('div', 'properties-attributes', ...boxes),
    );
  }
}
