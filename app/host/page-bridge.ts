/// <reference types="vite/client" />
import type { IncomingMessage, ServerResponse } from 'node:http';

export interface PageOptions {
  /** The page's own scripts run. */
  readonly javascript: boolean;
  readonly decorations: boolean;
  /** Pictures are reduced to the 216 colours of the period. */
  readonly safeColors: boolean;
  readonly reload: boolean;
}

/** What fetches real pages for the period browser. It writes its answers itself. */
export interface PageBridge {
  handlePage(request: IncomingMessage, response: ServerResponse, target: string, options: PageOptions): Promise<void>;
  handleForm(response: ServerResponse, fields: URLSearchParams): void;
  /** Ends the engine that draws the pages; called when the host ends. */
  close?(): Promise<void>;
}

const found = import.meta.glob<PageBridge>('./skyglass/skyglass-proxy.ts');
let loaded: Promise<PageBridge> | undefined;

/** The bridge, loaded on its first request; nothing while it is not installed. */
export async function loadPageBridge(): Promise<PageBridge | undefined> {
  return (loaded ??= found['./skyglass/skyglass-proxy.ts']?.());
}

export async function closePageBridge(): Promise<void> {
  await (await loaded)?.close?.();
}
