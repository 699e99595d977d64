/** The objects by which scripts outside of the editor reach it. */
import { RUDIzivuvev } from "./shell";

for (const [name, value] of Object.entries({ RUDIzivuvev })) {
  Object.defineProperty(globalThis, name, { value, enumerable: true });
}
