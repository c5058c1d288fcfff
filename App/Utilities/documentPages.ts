const orderPages = ['Order', 'SampleOrder'] as const;

/**
 * From which pages of the Work menu documents are worked with. Who may open none of them looks at a document that he has
 * found by its code, and changes nothing. The server refuses by the same table.
 */
export const documentPages = {
  Order: orderPages,
  Shipment: ['OutStorages'],
  Reception: ['IncomingStorageList'],
  // Keepers take back what they have shipped.
  Refund: ['Refunds', 'OutStorages'],
  Preorder: ['PreorderList'],
  Production: [
    ...orderPages,
    'SelfProductions',
    'NewProductions',
    'ProduceOrders',
    'OrdersWithProduction',
    'OrdersWithProductions',
  ],
} as const;
