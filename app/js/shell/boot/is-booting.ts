/** The machine is still starting, or back in its firmware: nobody sees the desktop. */
export function isBooting(): boolean {
  const isActive = (id: string) => document.getElementById(id)?.classList.contains('active') === true;
  const screen = document.getElementById('boot-screen');
  const isBootShown = screen !== null && getComputedStyle(screen).display !== 'none';
  return isActive('bios-post-screen') || isBootShown || window.biosEngine?.isSetupVisible() === true;
}
