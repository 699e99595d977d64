import { ConversionError } from "./failure";
export function fail(message: string, code?: string): never {
  throw new ConversionError(`XM: ${message}`, code);
}
