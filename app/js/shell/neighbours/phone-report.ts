/**
 * The problem report of games that run without the desktop. Such a page loads `shell/phone-report/phone-report.ts`, and
 * its game offers the report only then.
 */
export interface PhoneReportNeighbour {
  open(): void;
}

declare global {
  interface Window {
    Ferrow98Report?: PhoneReportNeighbour;
  }
}
