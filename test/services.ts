/** Connects the operations that a test needs of other subsystems. The rest do nothing. */
import type { Services } from "../app/editor/platform/service-types";
import { connectServices } from "../app/editor/platform/services";

type Operations = { readonly [Name in keyof Services]?: Partial<Services[Name]> };

export function connectTestServices(given: Operations = {}): void {
  const others = { get: (operations: object, name: string) => Reflect.get(operations, name) ?? (() => {}) };
  const subsystem = (name: keyof Services) => new Proxy(given[name] ?? {}, others);
  connectServices(new Proxy({} as Services, { get: (_, name: keyof Services) => subsystem(name) }));
}
