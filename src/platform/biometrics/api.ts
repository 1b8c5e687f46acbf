/** Named as the settings screens name them. */
export type Sensor = "TouchID" | "FaceID" | "Biometrics";
export type Unlock = "yes" | "cancelled" | "no-sensor";

export interface Biometrics {
  /** Which sensor the device offers, if any is set up. */
  getBiometricType(): Promise<Sensor | undefined>;
  /** Asks the user; never throws. */
  ask(reason: string, cancelLabel?: string): Promise<Unlock>;
}
