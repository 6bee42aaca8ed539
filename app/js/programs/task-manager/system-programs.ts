/** Parts of the system that the user may end. What they did stops with them, until the next start. */
const ended = new Set<string>();
const awayFor = 2500;

const show = () => {
  document.body.classList.toggle('without-tray', ended.has('systray.exe'));
  document.body.classList.toggle('without-desktop', ended.has('desktop.exe'));
};

export const hasEnded = (name: string): boolean => ended.has(name);

export function startAgain(name: string): void {
  ended.delete(name);
  show();
}

export function endProgram(name: string): void {
  ended.add(name);
  show();
  // The system notices that it has no desktop, and gets another one.
  if (name === 'desktop.exe') setTimeout(() => startAgain(name), awayFor);
}

export function startAllAgain(): void {
  ended.clear();
  show();
}
