/*
 * Builds the dialog for renaming a disc and arranging its tracks, and mirrors into it the drafts
 * that the app holds. Chosen positions and typed track names go straight to the app, while artist
 * and album stay in their inputs until `fields` is read. The buttons only call the app, which
 * keeps the draft playlist. The drafts have to be in place before the constructor runs, because it
 * already draws both lists from them.
 */
import { twoDigits } from '#lib/clock-text.ts';
import { createList } from '#shell/controls/create-list.ts';
import { translatedButton, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { PlayerDisc } from './catalog.ts';
import type { AppCDPlayer } from './cd-player.ts';

interface Row {
  /**
   * Position in its own list, counted from 0, and not the track number: on a disc whose track 1 is
   * data and track 2 is not, the available list starts with `at` 0 and `num` 2.
   */
  at: number;
  num: number;
}

/** The dialog in which a disc gets its names and the order of its tracks. */
export class PlaylistEditor {
  private readonly app: AppCDPlayer;
  private readonly window: WindowRecord;
  private readonly artist = make('input', 'field');
  private readonly album = make('input', 'field');
  private readonly trackName = make('input', 'field');
  private readonly trackLabel = make('span', 'cdp-label');
  private readonly available;
  private readonly order;
  private readonly tracks: number[];

  constructor(app: AppCDPlayer, disc: PlayerDisc) {
    this.app = app;
    // Data tracks are left out here, so `editorSelectedAvailIdx` counts within this shortened list
    // and has to go through it to reach a track number.
    this.tracks = disc.tracks.filter(({ isData }) => !isData).map(({ num }) => num);
    this.window = winManager.createWindow({
      id: 'app_cd_player_list',
      title: t('cdplayer.editorTitle'),
      icon: 'cd-player',
      width: 470,
      height: 'auto',
      isDialog: true,
      parent: 'app_cd_player',
      // Drops the app's reference, so that it does not go on updating a window that is gone.
      onClose: () => {
        app.editor = undefined;
      },
    });
    const { life } = this.window;
    const list = (choose: (at: number) => void) =>
      createList<Row>(
        {
          columns: [
            {
              label: '',
              width: 160,
              text: ({ num }) => `${twoDigits(num)}  ${app.draftTrackNames[num] ?? ''}`,
            },
          ],
          withoutHeader: true,
          // An empty choice is passed over; the test is on the row itself, so position 0 still
          // counts.
          onChoose: ([row]) => row && choose(row.at),
        },
        life,
      );
    this.available = list((at) => {
      app.editorSelectedAvailIdx = at;
      this.showName();
    });
    this.order = list((at) => {
      app.editorSelectedPlayIdx = at;
    });
    // Both lists take their names from the drafts, so they are redrawn as the user types; the
    // field itself already holds the text.
    this.trackName.addEventListener('input', () => {
      app.draftTrackNames[this.chosenTrack] = this.trackName.value;
      this.showLists();
    });
    const text = (key: string, className = '') => translatedText(key, life, className);
    const button = (key: string, act: () => void, className = '') => translatedButton(key, act, life, className);
    const row = (label: Node, field: Node) => make('label', 'cdp-row', label, field);
    this.window.body.append(
      make(
        'div',
        'cdp-editor',
        row(text('cdplayer.artist', 'cdp-label'), this.artist),
        row(text('cdplayer.album', 'cdp-label'), this.album),
        make(
          'div',
          'cdp-lists',
          make('div', 'cdp-side', text('cdplayer.order'), this.order.element),
          make(
            'div',
            'cdp-between',
            button('cdplayer.add', () => app.playlistAddSelected()),
            button('cdplayer.remove', () => app.playlistRemoveSelected()),
            button('cdplayer.reset', () => app.playlistReset()),
          ),
          make('div', 'cdp-side', text('cdplayer.available'), this.available.element),
        ),
        row(this.trackLabel, this.trackName),
        make(
          'div',
          'dialog-buttons',
          button('btn.ok', () => app.savePlaylistModal(), 'is-default'),
          button('btn.cancel', () => app.closePlaylistModal(), 'is-cancel'),
        ),
      ),
    );
    this.showDisc(disc);
    this.show();
    showInLanguage(life, () => {
      winManager.setTitle(this.window.id, t('cdplayer.editorTitle'));
      this.showName();
    });
  }

  get fields(): { artist: string; title: string } {
    return { artist: this.artist.value, title: this.album.value };
  }

  /**
   * Gives 0 when the position points at no track, as with -1 or on a disc that has nothing but
   * data tracks.
   */
  private get chosenTrack(): number {
    return this.tracks[this.app.editorSelectedAvailIdx] ?? 0;
  }

  showDisc({ artist, title }: { artist: string; title: string }): void {
    this.artist.value = artist;
    this.album.value = title;
  }

  show(): void {
    this.showLists();
    this.showName();
  }

  private showLists(): void {
    const { app } = this;
    const rows = (numbers: readonly number[]) => numbers.map((num, at) => ({ at, num }));
    const [available, order] = [rows(this.tracks), rows(app.draftPlaylist)];
    this.available.show(available);
    this.order.show(order);
    // Slicing yields one row or none without a check of the position: 2 gives `slice(2, 3)`, and
    // -1 gives `slice(-1, 0)`, which is empty.
    this.available.choose(available.slice(app.editorSelectedAvailIdx, app.editorSelectedAvailIdx + 1));
    this.order.choose(order.slice(app.editorSelectedPlayIdx, app.editorSelectedPlayIdx + 1));
  }

  private showName(): void {
    this.trackLabel.textContent = t('cdplayer.trackName', this.chosenTrack);
    this.trackName.value = this.app.draftTrackNames[this.chosenTrack] ?? '';
  }

  close(): void {
    winManager.closeWindow(this.window.id);
  }
}
