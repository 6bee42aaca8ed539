/** The page lies behind another window of the real machine: its keys no longer come here. */
let isLeft = false;
addEventListener('blur', () => {
  // Frames take the keys from each other without anybody having left: ours, and those beside us on a page that shows us.
  isLeft = window === window.top && !document.hasFocus();
});
addEventListener('focus', () => {
  isLeft = false;
});

/** Whether somebody has this page before them. */
export const isPageAttended = (): boolean => !document.hidden && !(isLeft && !document.hasFocus());
