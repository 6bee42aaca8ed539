export interface ReportFile {
  name: string;
  content: Blob;
}

/** `later`: nobody was there, or had no time. */
export type Answer = 'taken' | 'later' | { refused: string };

const patience = 30_000;

/** Asks the receiver through the host: the page itself may reach nobody outside. */
export const askReceiver = (address: string, request: RequestInit = {}): Promise<Response> =>
  fetch('/orvane/report', { ...request, headers: { 'X-Orvane-Receiver': new URL(address).href } });

/**
 * Sends a report as a form: `report` holds it as JSON, `files` its files. The receiver answers 2xx when it has taken the
 * report, and 4xx with the reason when it does not want it.
 */
export async function deliver(address: string, report: object, files: readonly ReportFile[]): Promise<Answer> {
  const form = new FormData();
  form.append('report', JSON.stringify(report));
  for (const { name, content } of files) form.append('files', content, name);
  try {
    const response = await askReceiver(address, { method: 'POST', body: form, signal: AbortSignal.timeout(patience) });
    if (response.ok) return 'taken';
    const isFinal = response.status >= 400 && response.status < 500 && ![408, 425, 429].includes(response.status);
    return isFinal ? { refused: (await response.text()).slice(0, 300) || response.statusText } : 'later';
  } catch {
    return 'later';
  }
}
