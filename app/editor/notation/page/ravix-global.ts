/** As a classic script the package is the global `RAVIX`, in a page and in a worker alike. */
import { RAVIX } from "./ravix";

Object.defineProperty(globalThis, "RAVIX", { value: RAVIX, enumerable: true });
