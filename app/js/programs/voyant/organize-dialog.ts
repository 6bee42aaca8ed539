/*
 * Lets the user reorder, rename and delete favourites in a dialog. All actions change one array,
 * `places`, and then pass through `keep`, which redraws the list, stores the array and tells the
 * caller. There is no cancel: each change is stored at once, and the close button only closes.
 */
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { favorites, keepFavorites, type Place } from './favorites.ts';

/** Names, order and end of the favourites. */
export function openOrganizeDialog(parent: WindowRecord, onChange: () => void): void {
  const dialog = winManager.createWindow({
    id: 'voyant_favorites',
    title: t('voyant.organizeTitle'),
    icon: 'voyant',
    width: 340,
    height: 'auto',
    isDialog: true,
    parent: parent.id,
  });
  // A body with content means the dialog is already built, so a second call adds no second list.
  // The `onChange` of the first call stays in force.
  if (dialog.body.firstChild) return;
  const places = favorites();
  const list = createList<Place>(
    {
      columns: [{ label: '', text: ({ title }) => title, width: 200 }],
      icon: () => 'file-htm',
      withoutHeader: true,
      items: places,
    },
    dialog.life,
  );
  // Storing comes before `onChange`, so a caller that reads the favourites again there finds the
  // new state.
  const keep = () => {
    list.show(places);
    keepFavorites(places);
    onChange();
  };
  const move = (place: Place, step: number) => {
    // The target is worked out before the removal: moving B down in A, B, C gives 2, and inserting
    // at 2 into A, C yields A, C, B.
    const to = places.indexOf(place) + step;
    if (to < 0 || to >= places.length) return;
    places.splice(places.indexOf(place), 1);
    places.splice(to, 0, place);
    keep();
    // Choosing the place again after the redraw lets repeated presses move the same one.
    list.choose([place]);
  };
  const button = (label: string, act: (place: Place) => void) =>
    pushButton(t(label), () => {
      const [place] = list.chosen;
      if (place) act(place);
    });
  const rename = (place: Place) =>
    list.rename(place, (name) => {
      // A blank name keeps the old title; `keep` still runs and shows it again.
      if (name.trim()) place.title = name.trim();
      keep();
    });
  const remove = (place: Place) => {
    places.splice(places.indexOf(place), 1);
    keep();
  };
  const close = make('button', 'is-default is-cancel', t('btn.close'));
  close.addEventListener('click', () => winManager.closeWindow(dialog.id));
  const buttons = make(
    'div',
    'voyant-organize-buttons',
    button('voyant.moveUp', (place) => move(place, -1)),
    button('voyant.moveDown', (place) => move(place, 1)),
    button('voyant.rename', rename),
    button('btn.delete', remove),
    close,
  );
  dialog.body.append(make('div', 'voyant-organize', list.element, buttons));
  if (places[0]) list.choose([places[0]]);
}
