/** Screens behind which there is no desktop: the machine starts, is set up, is off or knows only its command line. */
const screens = ['bios-post', 'bios-setup', 'shutdown-wait', 'shutdown', 'dos'];

/**
 * Whether no program can run right now. Whatever a program does by itself (a download, a letter that arrives, a sound)
 * asks this when its time has come, and goes on with `desktop-shown`, which the page hears after each start.
 */
export function isMachineOff(): boolean {
  const boot = document.getElementById('boot-screen');
  const isBootShown = boot !== null && getComputedStyle(boot).display !== 'none';
  return isBootShown || screens.some((name) => document.getElementById(`${name}-screen`)?.classList.contains('active'));
}
