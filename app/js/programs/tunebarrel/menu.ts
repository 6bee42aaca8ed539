/*
 * Builds the player's menus as plain data from the state at the moment of asking. The actions call
 * the player or open a dialog; a menu changes nothing until an entry is chosen, and its marks are
 * only as fresh as the last build.
 */
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { t } from '#shell/texts.ts';
import { askForAddress, askForFile } from './file-dialogs.ts';
import { skins } from './skins.ts';
import { defaultPlaylist } from './track.ts';
import type { AppTunebarrel } from './tunebarrel.ts';

const line: MenuItem = { separator: true };
/**
 * The left names are the values of vizMode, the right ones the keys of their texts.
 */
const pictures = { bars: 'vizBars', scope: 'vizScope', none: 'vizOff' };

const trackItems = (app: AppTunebarrel): MenuItem[] => [
  { label: t('tunebarrel.menuPlay'), bold: true, action: () => app.play(app.selectedTrackIndex) },
  { label: t('tunebarrel.menuRemove'), shortcut: 'Del', action: () => app.removeSelected() },
  { label: t('tunebarrel.menuClear'), action: () => app.replacePlaylist([]) },
  { label: t('tunebarrel.menuReset'), action: () => app.replacePlaylist(defaultPlaylist()) },
  line,
];

/**
 * The skin in use is listed even when its file is gone, so the mark has an entry to stand on.
 */
export function skinItems(app: AppTunebarrel): MenuItem[] {
  const installed = app.getInstalledSkinIds();
  return [
    ...skins
      .filter(({ id }) => installed.includes(id) || id === app.currentSkin)
      .map(({ id, name }) => ({ label: name, checked: id === app.currentSkin, action: () => app.setSkin(id) })),
    line,
    { label: t('tunebarrel.menuGetSkins'), action: () => window.appVoyant?.open?.('http://www.tunebarrel.firm/') },
  ];
}

/**
 * The entries for tracks come first, and only when the menu was asked for over the list. The skins
 * submenu is a function, so the disk is not read for it while this array is built.
 */
export const playerMenu = (app: AppTunebarrel, onList: boolean): MenuItem[] => [
  ...(onList ? trackItems(app) : []),
  { label: t('tunebarrel.menuFile'), shortcut: 'O', action: () => askForFile(app) },
  { label: t('tunebarrel.menuUrl'), shortcut: 'L', action: () => askForAddress(app, true) },
  line,
  { label: t('tunebarrel.menuSkins'), submenu: () => skinItems(app) },
  {
    label: t('tunebarrel.menuViz'),
    submenu: Object.entries(pictures).map(([mode, key]) => ({
      label: t(`tunebarrel.${key}`),
      checked: app.state.vizMode === mode && 'dot',
      // The key of the pictures table is stored as the mode, so a new entry there must also be
      // known to the code that draws.
      action: () => app.change({ vizMode: mode }),
    })),
  },
];
