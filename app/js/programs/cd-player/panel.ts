/*
 * Draws the player's window and passes clicks, menu choices and track choices on to the app, which
 * holds the playing state. `show` redraws everything from that state, `showTime` just the time and
 * the chosen track, and `showDisc` just the picture. A timer started in the constructor drives the
 * app's disc check and fading, turns the picture during play, and otherwise asks for a full redraw
 * when the disc has changed. The buttons must exist before the first `show`, since it walks
 * through them to set tips and states.
 */
import '#shell/controls/glyphs.css';
import './cd-player.css';
import { formatClock, twoDigits } from '#lib/clock-text.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { make, setTip } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppCDPlayer } from './cd-player.ts';
import { paintDisc } from './disc-picture.ts';

/** The player's window. */
export class CdPanel {
  private readonly app: AppCDPlayer;
  private readonly display = make('div', 'cdp-display');
  private readonly picture = make('canvas', 'cdp-disc');
  private readonly artist = make('div', 'cdp-text');
  private readonly album = make('div', 'cdp-text');
  private readonly track;
  private readonly total = make('div', 'status-pane');
  private readonly length = make('div', 'status-pane');
  private readonly buttons = new Map<string, HTMLButtonElement>();
  /**
   * In radians; it grows during play and stays put otherwise, so a paused disc rests where it
   * stopped.
   */
  private angle = 0;
  /**
   * Id of the disc at the last full redraw, which the timer compares with the active one;
   * undefined means an empty tray.
   */
  private shownDisc: string | undefined;

  constructor(app: AppCDPlayer, window: WindowRecord) {
    this.app = app;
    const { life } = window;
    this.track = createSelect(
      { items: [], width: 222, name: () => t('cdplayer.track'), onChange: (value) => app.goTo(Number(value)) },
      life,
    );
    const menus = menuBar({ shortcuts: true, menus: () => this.menus(window.id) }, life);
    Object.assign(this.picture, { width: 66, height: 66 });
    this.picture.addEventListener('click', () => app.toggleDiscOrEject());
    const row = (key: string, field: Node) => {
      const label = make('span', 'cdp-label');
      showInLanguage(life, () => {
        label.textContent = t(`cdplayer.${key}`);
      });
      return make('div', 'cdp-row', label, field);
    };
    const keys = make(
      'div',
      'cdp-keys',
      this.button('play', () => app.pressPlay()),
      this.button('pause', () => app.pause()),
      this.button('stop', () => app.stop()),
      this.button('prev', () => app.prevTrack()),
      this.button('next', () => app.nextTrack()),
      this.button('change', () => app.toggleDiscOrEject(), 'open'),
    );
    window.body.append(
      make(
        'div',
        'cdp',
        menus.element,
        make('div', 'cdp-top', make('div', 'cdp-left', this.display, keys), this.picture),
        row('artist', this.artist),
        row('album', this.album),
        row('track', this.track.element),
        make('div', 'status-bar', this.total, this.length),
      ),
    );
    showInLanguage(life, () => this.show());
    // The disc check and the fade run before the state is read, so a change they make counts in
    // the same tick. Half a radian each time brings the disc round once in about 12.6 ticks.
    life.every(120, () => {
      app.noticeDisc();
      app.fadeOut();
      if (app.state === 'playing') {
        this.angle += 0.5;
        this.showDisc();
      } else if (this.shownDisc !== app.getActiveDisc()?.id) this.show(); // Somebody else has changed it.
    });
    // Without a disc `show` disables every button but `change`, and a disabled button cannot take
    // the focus. A window that is not on top leaves the focus where it is.
    const first = this.buttons.get(app.getActiveDisc() ? 'play' : 'change');
    if (winManager.isTopWindow(window.id)) first?.focus();
  }

  /**
   * The one `key` finds the button in the map, names its tip and is matched against the playing
   * state; `sign` is separate because `change` wears the `open` glyph.
   */
  private button(key: string, act: () => void, sign = key): HTMLButtonElement {
    const button = make('button', 'cdp-key', make('i', `glyph glyph-${sign}`));
    // A button's default type is `submit`, which would send off a form around it.
    button.type = 'button';
    button.addEventListener('click', act);
    this.buttons.set(key, button);
    return button;
  }

  private menus(id: string) {
    const { app } = this;
    const line: MenuItem = { separator: true };
    // `checked` is read when `items` is called, so the tick shows the option as it stood at that
    // moment.
    const option = (key: 'randomOrder' | 'continuous' | 'introPlay', text: string): MenuItem => ({
      label: t(`cdplayer.${text}`),
      checked: app[key],
      action: () => {
        app[key] = !app[key];
      },
    });
    return [
      {
        label: t('cdplayer.disc'),
        items: () => [
          { label: t('cdplayer.editList'), disabled: !app.getActiveDisc(), action: () => app.openPlaylistModal() },
          { label: t('cdplayer.change'), shortcut: 'Ctrl+E', action: () => app.toggleDiscOrEject() },
          line,
          { label: t('menu.exit'), action: () => winManager.closeWindow(id) },
        ],
      },
      {
        label: t('cdplayer.playback'),
        items: () => [
          { label: t('cdplayer.play'), shortcut: 'F5', action: () => app.pressPlay() },
          { label: t('cdplayer.pause'), shortcut: 'F6', action: () => app.pause() },
          { label: t('cdplayer.stop'), shortcut: 'F7', action: () => app.stop() },
          line,
          { label: t('cdplayer.prev'), shortcut: 'PgUp', action: () => app.prevTrack() },
          { label: t('cdplayer.next'), shortcut: 'PgDn', action: () => app.nextTrack() },
        ],
      },
      {
        label: t('cdplayer.options'),
        items: () => [
          option('randomOrder', 'random'),
          option('continuous', 'continuous'),
          option('introPlay', 'intro'),
          line,
          {
            label: t('cdplayer.remaining'),
            checked: app.showsRemaining,
            // This option changes what the display says, so the time is redrawn at once instead of
            // at the next update.
            action: () => {
              app.showsRemaining = !app.showsRemaining;
              this.showTime();
            },
          },
        ],
      },
    ];
  }

  show(): void {
    const { app } = this;
    const active = app.getActiveDisc();
    this.shownDisc = active?.id;
    const queue = active ? app.getActivePlaylistTracks(active.disc) : [];
    this.artist.textContent = active?.disc.artist ?? '';
    this.album.textContent = active?.disc.title ?? t('cdplayer.insert');
    // The values are positions in the queue, as `currentQueuePos` is, and `goTo` receives them: a
    // queue of tracks 3 and 1 has the values 0 and 1.
    this.track.show(queue.map(({ num, title }, at) => ({ label: `${twoDigits(num)}  ${title}`, value: String(at) })));
    this.track.disabled = !active;
    for (const [key, button] of this.buttons) {
      setTip(button, t(`cdplayer.${key}`));
      button.disabled = !active && key !== 'change';
      // The lookup turns the state into a button's key, so at most one button looks pressed:
      // `playing` presses `play`, `paused` presses `pause`.
      button.classList.toggle('is-pressed', key === { playing: 'play', paused: 'pause', stopped: '' }[app.state]);
    }
    // Adds up the queue, not the disc, so tracks outside the playlist do not count.
    const seconds = queue.reduce((sum, each) => sum + each.durationSec, 0);
    this.total.textContent = active ? t('cdplayer.total', formatClock(seconds, true)) : '';
    this.showTime();
    this.showDisc();
  }

  showTime(): void {
    const { app } = this;
    const track = app.getCurrentTrack();
    this.track.value = String(app.currentQueuePos);
    // With a track of 200 seconds and 50 gone, the remaining view shows 150 behind a minus sign;
    // without a track the figure goes unused.
    const seconds = track && app.showsRemaining ? track.durationSec - app.elapsedSec : app.elapsedSec;
    const number = track ? twoDigits(track.num) : '--';
    this.display.textContent = track
      ? `[${number}] ${app.showsRemaining ? '-' : ' '}${formatClock(seconds, true)}`
      : '[--]  --:--';
    this.length.textContent = track
      ? t('cdplayer.trackTime', formatClock(track.durationSec, true))
      : t('cdplayer.noDisc');
  }

  private showDisc(): void {
    // `getContext` may return null, and then the picture is left as it is.
    const context = this.picture.getContext('2d');
    if (context) paintDisc(context, this.app.getActiveDisc()?.id, this.angle);
  }
}
