type UpdaterCode = 'offline' | 'http' | 'signature' | 'staging' | 'write';

export class UpdaterError extends Error {
  readonly code: UpdaterCode;
  readonly status: number;

  constructor(code: UpdaterCode, message: string, { status = 0, cause }: { status?: number; cause?: unknown } = {}) {
    super(message, { cause });
    this.code = code;
    this.status = status;
  }
}

/** The user stopped a transfer: nothing went wrong. */
export class TransferStopped extends Error {
  override readonly name = 'AbortError';

  constructor() {
    super('The transfer was stopped');
  }
}

/** What a new update is told while the last one is half done. */
export const unfinished = 'the last update must be finished first';
