/** What has happened on the page, for remote clients that ask afterwards. */
const KEPT = 500;

export interface RemoteEvent {
  /** Counts from 1 over the page's life. */
  readonly id: number;
  readonly type: string;
  /** Milliseconds since 1970. */
  readonly time: number;
  /** That of the document at the time. */
  readonly revision: number;
  readonly [detail: string]: unknown;
}

export function createEventLog() {
  const events: RemoteEvent[] = [];
  let latest = 0;
  return {
    add(type: string, revision: number, details: object = {}): void {
      latest += 1;
      events.push({ id: latest, type, time: Date.now(), revision, ...details });
      if (events.length > KEPT) events.shift();
    },
    since: (id = 0): RemoteEvent[] => events.filter((event) => event.id > id),
    latest: (): number => latest,
  };
}

export type EventLog = ReturnType<typeof createEventLog>;
