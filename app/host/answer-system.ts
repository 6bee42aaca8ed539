import type { Bridge, Caller } from './browser/bridge.ts';
import type { AppWindow } from './browser/browser.ts';
import { isAppUrl } from './server/server.ts';

interface SystemState {
  readonly origin: string;
  readonly mainWindow: AppWindow | undefined;
  readonly pendingUpdate: object | null;
  reopenLauncher(): Promise<void>;
}

/** What the desktop page may ask of the host. */
export function answerSystem(state: SystemState): Bridge {
  // Pages brought in from elsewhere stand under this path; they are guests, not the application.
  const isGuest = ({ address }: Caller) => new URL(address).pathname.startsWith('/skyglass/');
  const isApp = (caller: Caller) => isAppUrl(caller.address, state.origin) && !isGuest(caller);
  const demand = (allowed: boolean, refusal: string) => {
    if (!allowed) throw new Error(refusal);
  };
  return {
    name: 'orvaneNative',
    operations: {
      capture: (_, caller) => {
        demand(isApp(caller), 'capture is only for the app');
        return caller.window.capture();
      },
      pendingUpdate: (_, caller) => {
        demand(isApp(caller), 'only for the app');
        return state.pendingUpdate;
      },
      openLauncher: async (_, caller) => {
        const isGuestFrame = isAppUrl(caller.address, state.origin) && isGuest(caller);
        demand(caller.window === state.mainWindow && !isGuestFrame, 'only for the system window');
        await state.reopenLauncher();
        return true;
      },
    },
  };
}
