/** How a call travels to one phone platform. */
export interface CallForm {
  service: string;
  action: string;
  /** what comes before the call's own values */
  first: unknown[];
  /** A single value travels as it is and none as the empty text, not in a list. */
  bare: boolean;
}

/** A call in the forms of both phone platforms; one that a platform lacks isn't offered there. */
export interface CallForms {
  android: CallForm | undefined;
  ios: CallForm | undefined;
}

export interface NativeCall {
  service: string;
  action: string;
  args: unknown;
}

export function list(service: string, action: string, ...first: unknown[]): CallForm {
  return { service, action, first, bare: false };
}

export function bare(service: string, action: string): CallForm {
  return { service, action, first: [], bare: true };
}

/** What a phone platform is sent for a call; nothing where it doesn't offer it. */
export function nativeCall(forms: CallForms, isIOS: boolean, values: unknown[]): NativeCall | undefined {
  const form = isIOS ? forms.ios : forms.android;
  if (!form) return undefined;
  return {
    service: form.service,
    action: form.action,
    args: form.bare ? (values[0] ?? '') : [...form.first, ...values],
  };
}
