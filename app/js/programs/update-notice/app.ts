// Tells that a newer version of the application is waiting.
import type { PendingUpdate } from '#shell/neighbours/native.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';

export const seenKey = 'orvane_update_notice';

/** Tells that the host has found an update of the application. */
class AppUpdateNotice {
  /** Asks once in each start; without a host, or when it refuses, nothing shows. */
  async check(): Promise<void> {
    const update = await window.orvaneNative?.pendingUpdate?.().catch(() => null);
    if (update) await this.show(update);
  }

  async show(update: PendingUpdate): Promise<void> {
    (await import('./notice.ts')).showNotice(update);
  }
}

export function register(): void {
  const notice = new AppUpdateNotice();
  window.appUpdateNotice = notice;
  registerSavedKeys('desktop', { title: ['Рабочий стол', 'Desktop'], keys: [seenKey] });
  void notice.check();
}

declare global {
  interface Window {
    appUpdateNotice?: AppUpdateNotice;
  }
}
