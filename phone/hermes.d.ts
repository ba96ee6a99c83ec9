// What a phone has beyond ES2022 and the globals of React Native. Enter only what is known to be there.
declare function atob(text: string): string;
declare function btoa(text: string): string;
declare function structuredClone<Value>(value: Value): Value;
declare function setTimeout(handler: (value: never) => void, ms: number): number;
declare const performance: { now(): number };
declare const TextEncoder: new () => { encode(text: string): Uint8Array<ArrayBuffer> };
declare const TextDecoder: new () => { decode(bytes: Uint8Array): string };
interface ReadonlyArray<T> {
  findLastIndex(test: (item: T) => unknown): number;
}

// What it lacks, and shared files ask for with care.
declare const document: { documentElement: { lang: string } } | undefined;
