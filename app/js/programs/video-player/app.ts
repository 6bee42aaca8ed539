// Plays films and video clips: position, volume, frame by frame.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { keepTicks } from '#shell/ticks.ts';
import { icon } from './icon.ts';
import { AppVideoPlayer } from './video-player.ts';

/**
 * Makes the one player object that both `open` and `openFile` use, and puts it on `window` as
 * well.
 */
export function register(): void {
  const appVideoPlayer = new AppVideoPlayer();
  keepTicks(appVideoPlayer, 'video-player', ['volume', 'isMuted']);
  window.appVideoPlayer = appVideoPlayer;
  addIcons({ 'video-player': icon });
  registerProgram({
    id: 'video-player',
    title: 'video.title',
    icon: 'video-player',
    menu: 'entertainment',
    file: 'MPLAYER.EXE',
    commands: ['mplayer'],
    open: () => appVideoPlayer.open(),
    // Hands over the key and content of the file, with a third argument that a plain opening
    // leaves out.
    openFile: ({ key, node }) => appVideoPlayer.open(key, node.content, true),
  });
}
