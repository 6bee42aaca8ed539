/*
 * Runs real players on pages rendered by the site, mostly with a ten-second film of one box, and
 * checks sound, seeking, keys, the end and failures. The helper builds a page, starts a player on
 * it and remembers it; the cleanup after a test destroys those players, removes their pages and
 * empties the storage. Layout, focus and WebGL have to be real, so the tests need a browser.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Clip } from '#kits/films/clip.ts';
import type { Film } from '#kits/films/film-player.ts';
import { Builder } from '#lib/gpu/builder.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { PoligonPlayer } from './player.ts';
import { PoligonSite } from './site.ts';

const site = new PoligonSite();
const film: Film = {
  duration: 10,
  create(r) {
    const box = r.mesh(new Builder().box(1, 1, 1, 0xffffff));
    return {
      render() {
        r.begin(null, { eye: [0, 0, 4], at: [0, 0, 0] });
        r.draw(box);
        return { polys: r.polys };
      },
    };
  },
};
/**
 * Keeps the id of an existing clip, by which the site renders the page. Its one location lies at
 * the very end, for the jump that has nothing left to play.
 */
const clip: Clip = { ...site.clips()[0]!, duration: 10, locations: [{ id: 'end', name: 'Конец', at: 10 }] };

let open: PoligonPlayer[] = [];
/** A player on a page of the site. */
function player(own: Film = film, sound?: string): PoligonPlayer {
  const page = document.createElement('div');
  page.innerHTML = site.renderSite(`${site.baseUrl}/clip/${clip.id}`);
  document.body.append(page);
  // The song is taken out unless a test names one, so the other players start without loading
  // audio.
  const { sound: _sound, ...silent } = clip;
  const made = new PoligonPlayer(page.querySelector('.pg-root')!, sound ? { ...clip, sound } : silent, own, site);
  open.push(made);
  made.start();
  return made;
}
afterEach(() => {
  for (const each of open) {
    each.destroy();
    each.root.closest('body > div')?.remove();
  }
  open = [];
  localStorage.clear();
});

/**
 * Values of the wrong type or out of range give way to the defaults: 1.5 becomes 0.8, not 1. A
 * stored 0 is a valid volume and must not be taken for a missing one.
 */
const kept: [string, { volume: number; muted: boolean }][] = [
  ['{"volume":0.3,"muted":true}', { volume: 0.3, muted: true }],
  ['{"volume":1.5}', { volume: 0.8, muted: false }],
  ['{"volume":"0.3","muted":"true"}', { volume: 0.8, muted: false }],
  ['{"volume":0}', { volume: 0, muted: false }],
  ['nonsense', { volume: 0.8, muted: false }],
];
for (const [text, expected] of kept) {
  test(`sound settings from ${text}`, () => {
    localStorage.setItem(site.storeKey, text);
    expect(site.loadSound()).toEqual(expected);
  });
}

test('volume 0 can be turned up again by its button', () => {
  localStorage.setItem(site.storeKey, '{"volume":0}');
  const { muteBtn, volTrack, sound } = player();
  // Silent but not muted: the label offers sound, while the button is not pressed and the bar
  // lacks its muted class.
  expect([muteBtn.ariaLabel, muteBtn.ariaPressed, volTrack.className]).toEqual(['Включить звук', 'false', 'pg-volume']);
  muteBtn.click();
  expect(sound).toEqual({ volume: 0.8, muted: false });
  // Reads the storage again, which shows that the click was saved as well as applied.
  expect(site.loadSound()).toEqual(sound);
});

test('seeking stays within the clip, and what has ended begins anew', () => {
  const p = player();
  expect(p.state).toBe('idle');
  p.seek(-3);
  expect([p.state, p.time]).toEqual(['paused', 0]);
  p.jumpTo('end');
  expect([p.state, p.time]).toEqual(['playing', 0]); // At the very end there is nothing left to play.
  p.pause();
  p.seek(1e9);
  // A seek past the end stops 0.05 seconds short of it, here at 9.95 of 10.
  expect(p.time).toBeCloseTo(9.95);
  p.seek(4);
  p.play();
  // Precision 0 allows half a second, as the film is already running.
  expect(p.currentTime).toBeCloseTo(4, 0);
});

test('a second click fills the monitor and takes the first one back; on the large button it changes nothing', () => {
  const p = player();
  // Replaced because browsers refuse full screen without a real gesture by the user.
  const showWhole = vi.spyOn(p, 'switchFullScreen').mockImplementation(() => {});
  const pressTwice = (...targets: HTMLElement[]) => {
    for (const [index, target] of targets.entries())
      target.dispatchEvent(new MouseEvent('click', { detail: index + 1, bubbles: true }));
    return [p.state, showWhole.mock.calls.length];
  };
  // The large button hides itself on the first click, so the second lands on the picture. It must
  // neither pause the film nor fill the monitor.
  expect(pressTwice(p.bigPlay, p.canvas)).toEqual(['playing', 0]);
  // The first click pauses and the second resumes, so the film plays as before and the monitor has
  // been filled once.
  expect(pressTwice(p.canvas, p.canvas)).toEqual(['playing', 1]);
});

test('keys work after the large button, and a line of the song brings the picture back', () => {
  const p = player();
  const page = p.root.closest<HTMLElement>('body > div')!;
  // A fixed height makes the page scroll, so that the picture can be moved out of sight.
  page.style.cssText = 'height:400px;overflow:auto';
  p.bigPlay.click();
  // Sent to whatever has the focus, so it fails if the hidden button did not hand the focus to the
  // picture.
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: ' ', bubbles: true }));
  expect(p.state).toBe('paused');
  page.scrollTop = 1e4;
  expect(page.scrollTop).toBeGreaterThan(0);
  p.playFrom(2);
  // Precision -1 allows a difference of up to 5 pixels.
  expect(p.viewport.getBoundingClientRect().top).toBeCloseTo(page.getBoundingClientRect().top, -1);
});

test('the end is told once', () => {
  const ended = vi.fn();
  window.appPinnet = { onPoligonClipEnded: ended } as unknown as NonNullable<typeof window.appPinnet>;
  const p = player();
  p.play();
  p.finish();
  p.finish();
  // Exactly one call is expected after two finishes. The clip is compared by its id, since the
  // player was given a copy without the song.
  expect(ended.mock.calls).toEqual([[clip]].map(([each]) => [expect.objectContaining({ id: each!.id })]));
  expect([p.state, p.bigPlay.textContent, p.bigPlay.hidden]).toEqual(['ended', '↺ Смотреть ещё раз', false]);
  // The cleanup after a test does not touch this global, so it is taken away here.
  delete window.appPinnet;
});

test('a missing song leaves a silent film that runs', async () => {
  const p = player(film, 'content/poligon/nothing.mp3');
  p.play();
  // Both must hold: the film has fallen back to silence, and its time still moves on without a
  // song.
  await vi.waitFor(() => expect(p.silent && p.time > 0.05).toBe(true));
  expect(p.state).toBe('playing');
});

test('a film that cannot begin says so and gives its drawing context back', () => {
  const p = player({
    ...film,
    create: () => {
      // An error thrown here ends in the same message as a missing accelerator.
      throw new Error('No such film');
    },
  });
  expect([p.state, p.playBtn.disabled, p.bigPlay.hidden, p.renderer]).toEqual(['broken', true, true, null]);
  expect(p.root.querySelectorAll('button:enabled')).toHaveLength(0);
  expect(p.viewport.textContent).toContain('Для просмотра нужен 3D-ускоритель.');
});

test('one that fails while it is drawn stops with its sound', () => {
  let isWhole = true;
  const p = player({
    ...film,
    create: () => ({
      render() {
        if (!isWhole) throw new Error('The reel broke');
        return { polys: 0 };
      },
    }),
  });
  p.play();
  // Changed after play, so that creation and start succeed and the failure falls into drawing. The
  // frame is then drawn by hand.
  isWhole = false;
  p.drawFrame(1);
  expect([p.state, p.audio.paused]).toEqual(['broken', true]);
  expect(p.viewport.textContent).toContain('Клип остановился');
});

test('a page starts the clip of its address once the film has come, unless it was left', async () => {
  const container = document.createElement('div');
  document.body.append(container);
  const show = (path: string) => {
    container.innerHTML = site.renderSite(`${site.baseUrl}${path}`);
    site.attachEvents({} as WindowRecord, container);
  };
  show('/clip/zeltra');
  // The film comes asynchronously, so the player is not there straight after attachEvents.
  await vi.waitFor(() => expect(site.player?.state).toBe('idle'));
  const zeltra = site.player!;
  zeltra.seek(1e9);
  expect(zeltra.time.toFixed(2)).toBe('224.00');
  show('/clip/nobody');
  // After the move to an address without a clip, the old player reads as broken and the site holds
  // none.
  expect([zeltra.state, site.player]).toEqual(['broken', null]);
  container.remove();
});
