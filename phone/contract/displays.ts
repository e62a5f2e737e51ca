/** What a display tells of itself, in the form in which the screens take it. */
export interface DisplayRecord {
  device_name: string;
  device_ip: string;
  /** the model's code, like "0x05" */
  device_type: string;
  /** 2 when it has locked itself after wrong PINs */
  connect_status: number;
  /** 1 internal, 2 USB, 3 SD card */
  storage_type: number;
  /** bytes; -1 when no storage of that kind is connected */
  total_space: number;
  available_space: number;
  /** empty when it needs a newer one */
  firmware_version: string;
  mac_address: string;
  /** 1 when it wants a PIN */
  tls_required: number;
}

/** A display to talk to. With a MAC address nothing is sent to any other display that has taken its place. */
export interface DisplayTarget {
  address: string;
  macAddress: string;
  /** the kept form of its PIN, which names the display more surely than the rest; empty for one without a PIN */
  keptPin: string;
}

/**
 * The files for displays of each generation: "uploadFiles_Mk5" to "uploadFiles_Mk1", or "uploadFiles" for all. An
 * entry is a kind, an id and a path, joined by "|", sometimes followed by the name that the file gets on the display.
 */
export type UploadLists = Record<string, string[]>;
