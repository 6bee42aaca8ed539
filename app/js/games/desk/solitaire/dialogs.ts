/*
 * Builds the two dialogs in which the player picks a card back or changes the way of dealing and
 * counting. Each collects its choice in a local variable while the controls are used, and the game
 * hears of it only through the accept callback or, for the backs, a double click. Until then the
 * game keeps its old settings.
 */
import { backDesigns } from '#kits/cards/backs.ts';
import { CardArt } from '#kits/cards/card-art.ts';
import { showPicture } from '#kits/cards/card-table.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { checkBox, group, optionButtons, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { openFormDialog } from '#shell/form-dialog.ts';
import { t } from '#shell/texts.ts';
import type { AppSolitaire } from './solitaire.ts';

const parent = 'app_solitaire';

/**
 * The up and down arrows jump by this many backs, which is one row only while the shelf is laid
 * out six wide.
 */
const columns = 6;
const ways: Readonly<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -columns,
  ArrowDown: columns,
};

/** All backs in rows; a double click takes one at once. */
export function openDeckDialog(game: AppSolitaire): void {
  let chosen = game.deck;
  const take = () => game.chooseDeck(chosen);
  const content = ({ signal }: Lifetime) => {
    const backs = backDesigns.map((design) => {
      const back = make('div', 'playing-card');
      back.dataset.design = design;
      showPicture(back, CardArt.back(design));
      return back;
    });
    const choose = (design: string) => {
      chosen = design;
      for (const back of backs) back.classList.toggle('is-chosen', back.dataset.design === design);
    };
    const shelf = make('div', 'solitaire-decks', ...backs);
    shelf.tabIndex = 0;
    shelf.addEventListener(
      'pointerdown',
      ({ target }) => {
        // A press on the shelf between two backs finds no design and leaves the choice as it was.
        const design = (target as HTMLElement).dataset.design;
        if (design) choose(design);
      },
      { signal },
    );
    shelf.addEventListener(
      'dblclick',
      ({ target }) => {
        if (!(target as HTMLElement).dataset.design) return;
        take();
        // The constant is declared further down; it can be read here because this handler runs
        // only on a later double click, whose first press has already set the choice.
        dialog?.close();
      },
      { signal },
    );
    shelf.addEventListener(
      'keydown',
      (event) => {
        // Other keys step by 0 and are stopped by the next check. Past either end the index finds
        // nothing: from back 2, ArrowUp asks for -4, so the choice stays.
        const next = backDesigns[backDesigns.indexOf(chosen) + (ways[event.key] ?? 0)];
        if (!ways[event.key] || !next) return;
        choose(next);
        event.preventDefault();
      },
      { signal },
    );
    // Marks the back in use before the player touches anything.
    choose(chosen);
    return [shelf];
  };
  const dialog = openFormDialog({
    id: 'app_solitaire_deck',
    title: () => t('sol.deckTitle'),
    icon: 'solitaire',
    width: 520,
    parent,
    content,
    accept: take,
  });
  dialog?.window.body.querySelector<HTMLElement>('.solitaire-decks')?.focus();
}

export function openOptionsDialog(game: AppSolitaire): void {
  // The draw count lies beside the options in the game and is joined to them here. The spread
  // makes a copy, so ticking boxes does not change the running game.
  const chosen = { ...game.options, drawCount: game.drawCount };
  openFormDialog({
    id: 'app_solitaire_options',
    title: () => t('sol.optionsTitle'),
    icon: 'solitaire',
    width: 290,
    parent,
    content: (life) => [
      make(
        'div',
        'solitaire-choices',
        group(
          translatedText('sol.draw', life),
          ...optionButtons(
            [
              ['1', translatedText('sol.drawOne', life)],
              ['3', translatedText('sol.drawThree', life)],
            ],
            String(chosen.drawCount),
            (count) => {
              chosen.drawCount = count === '3' ? 3 : 1;
            },
          ),
        ),
        group(
          translatedText('sol.scoring', life),
          ...optionButtons(
            (['standard', 'vegas', 'none'] as const).map((way) => [way, translatedText(`sol.${way}`, life)] as const),
            chosen.scoring,
            (way) => {
              chosen.scoring = way;
            },
          ),
        ),
      ),
      translatedText('sol.newDeal', life),
      ...(['timed', 'status'] as const).map(
        (option) =>
          checkBox(translatedText(`sol.${option}`, life), chosen[option], (isOn) => {
            chosen[option] = isOn;
          }).element,
      ),
    ],
    accept: () => game.chooseOptions(chosen),
  });
}
