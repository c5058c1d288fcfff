/** An address with Chinese letters or blanks as the network takes it. What is encoded already stays as it is. */
export const safeAddress = (address: string) => encodeURI(address).replace(/%25([\da-f]{2})/gi, '%$1');
