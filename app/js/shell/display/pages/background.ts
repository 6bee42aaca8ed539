/*
 * Builds the page for choosing a wallpaper, from the list or from a file, and its placement.
 * Choices go into the draft, whose follower then redraws the monitor, the list and the placement
 * together. A picture from a file is stored as its whole data text, and that text also serves as
 * its id in the list.
 */
import type { Lifetime } from '../../../lib/lifetime.ts';
import { createList } from '../../controls/create-list.ts';
import { createSelect } from '../../controls/create-select.ts';
import { pushButton } from '../../controls/form.ts';
import { make } from '../../controls/make.ts';
import { fileDialog } from '../../file-dialog.ts';
import { paths, vfs } from '../../files.ts';
import { inLanguage, t } from '../../texts.ts';
import { ownWallpapers, wallpapers } from '../../wallpapers/catalogue.ts';
import type { Draft } from '../draft.ts';
import { createMonitor } from '../monitor.ts';
import type { WallpaperMode } from '../settings.ts';

interface Choice {
  id: string;
  title: string;
}

/**
 * Whatever is neither empty, nor 'none', nor a key of the catalogue is taken for a picture of the
 * user's own.
 */
const isPicture = (wallpaper: string) =>
  wallpaper !== '' && wallpaper !== 'none' && !Object.hasOwn(wallpapers, wallpaper);

/** The machine's wallpapers and, if there is one, a picture of the user's own. */
const choices = (picture: string | undefined): Choice[] => [
  { id: 'none', title: t('disp.none') },
  ...(picture ? [{ id: picture, title: t('disp.ownPicture') }] : []),
  ...ownWallpapers().map(([id, { title }]) => ({ id, title: inLanguage(title) })),
];

export function backgroundPage(draft: Draft, life: Lifetime): HTMLElement {
  const monitor = createMonitor();
  let items: Choice[] = [];
  let picture: string | undefined; // It stays on the list after another wallpaper was chosen.
  const list = createList<Choice>(
    {
      columns: [{ label: '', text: ({ title }) => title, width: 205 }],
      withoutHeader: true,
      view: 'details',
      icon: ({ id }) => (id === 'none' ? 'wallpaper-none' : 'file-image'),
      // The list may report an empty choice; the draft then keeps its wallpaper.
      onChoose: ([chosen]) => {
        if (chosen) draft.change({ wallpaper: chosen.id });
      },
    },
    life,
  );
  list.element.ariaLabel = t('disp.chooseWallpaper');
  const placement = createSelect(
    {
      items: (['center', 'tile', 'stretch'] as const).map((mode) => ({ value: mode, label: t(`disp.${mode}`) })),
      value: draft.working.wallpaperMode,
      width: 104,
      name: t('disp.placement'),
      onChange: (mode) => draft.change({ wallpaperMode: mode as WallpaperMode }),
    },
    life,
  );
  const browse = pushButton(t('btn.browse'), () => browseForPicture(draft));

  draft.follow(life, () => {
    const { wallpaper, wallpaperMode } = draft.working;
    monitor.showBackground(draft.working);
    // The list is rebuilt only on the first run or when a different picture turns up, not on each
    // change. One picture is remembered, so a second one takes the place of the first.
    const isOther = isPicture(wallpaper) && wallpaper !== picture;
    if (isOther) picture = wallpaper;
    if (isOther || items.length === 0) {
      items = choices(picture);
      list.show(items);
    }
    // An empty wallpaper is shown as the entry 'none'.
    const chosen = items.find(({ id }) => id === (wallpaper || 'none'));
    // When the change came from the list itself, the entry is chosen already and is left alone.
    if (chosen && list.chosen[0] !== chosen) list.choose([chosen]);
    placement.value = wallpaperMode;
    // Without a wallpaper there is nothing to place.
    placement.disabled = !wallpaper || wallpaper === 'none';
  });

  return make(
    'div',
    'sheet-page',
    monitor.element,
    make('div', 'disp-label', t('disp.chooseWallpaper')),
    make(
      'div',
      'disp-wallpapers',
      list.element,
      make('div', 'sheet-column', browse, make('label', '', t('disp.placement')), placement.element),
    ),
  );
}

function browseForPicture(draft: Draft): void {
  fileDialog.show({
    mode: 'open',
    path: paths.documents,
    filters: [{ label: t('disp.filterImages'), exts: ['bmp', 'png', 'jpg', 'jpeg', 'gif'] }],
    onOk: (path, name) => {
      const content = vfs.readFile(path, name);
      // Goes by the content and not by the file's extension: a file that cannot be read, or does
      // not start as image data, leaves the draft as it was.
      if (content?.startsWith('data:image')) draft.change({ wallpaper: content });
    },
  });
}
