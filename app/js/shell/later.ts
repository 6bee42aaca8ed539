// Services that the first picture of the desktop does not need.
import './browser-keys.ts';
import './help-key.ts';
import './disk-contents.ts';
import './file-dialog.ts';
import './network.ts';
import './pointers.ts';
import './second-window.ts';
import './shutdown.ts';
import './taskbar/keyboard.ts';
import './tooltips.ts';
