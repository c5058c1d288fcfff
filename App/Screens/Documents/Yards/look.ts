import type { Chosen } from '../useSheetChoices';

/** How a list is written: for whom, and with what its reader has chosen. */
export type Look = {
  chosen: Chosen;
  /** The list is a statement, with prices. */
  isPriced: boolean;
  /** Its reader may know for whom the goods are. What leaves the house names the customer to everybody. */
  seesCustomers: boolean;
  /** What the company has its documents say. */
  setting?: ShipmentSetting;
};

type Setting = { flag?: boolean; val?: string | null } | null | undefined;

/** The company's setting as `fetchShipmentSetting` answers it. */
export type ShipmentSetting = {
  readonly [name in
    | 'printName'
    | 'remainder'
    | 'billRemainder'
    | 'latest'
    | 'customAttr'
    | 'currentRemainderAmount'
    | 'latestRefund']?: Setting;
};
