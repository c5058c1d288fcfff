/*
 * Calls the seeding functions of the modules around it in one fixed order on a single company. No
 * result is passed from one call to the next: a step finds what it needs by querying the company's
 * records, so the order of the calls is what ties them together. A step moved ahead of its sources
 * finds no rows, or throws where it expects one.
 */
import type { Company } from '../engine/company.ts';
import { seedCuts, seedPackages, seedParentRolls, seedRolls } from './batchCloths.ts';
import { seedCustomers } from './customers.ts';
import { seedProperties } from './customFields.ts';
import { seedDevices } from './devices.ts';
import { levelFactoryStocks, seedFactories, seedFactoryChanges, seedFactoryStocks } from './factories.ts';
import { seedFactoryShipments } from './factoryShipments.ts';
import { seedDeliveries, seedReceptions } from './incomingStorage.ts';
import { seedNotices } from './notices.ts';
import { seedOffers } from './offers.ts';
import { seedOrderNotes } from './orderNotes.ts';
import { seedOrders } from './orders.ts';
import { seedPayables } from './payables.ts';
import { seedPreorders } from './preorders.ts';
import { seedProductionPlanning } from './productionPlanning.ts';
import { seedProductions, seedRepairs, seedUsages } from './productions.ts';
import { seedProducts } from './products.ts';
import { seedPurchaseRefunds, seedPurchases } from './purchases.ts';
import { seedRawCloths } from './rawCloths.ts';
import { seedReceivables } from './receivables.ts';
import { seedRefunds } from './refunds.ts';
import { seedSamples } from './samples.ts';
import { seedShipments } from './shipments.ts';
import { seedSpotOrders } from './spotOrders.ts';
import { seedStaff } from './staff.ts';
import { seedSuppliers } from './suppliers.ts';
import { seedTodos } from './todos.ts';
import { seedTransfers } from './transfers.ts';
import { seedStock, seedWarehouse } from './warehouse.ts';

/**
 * A company that one would believe, the same at every start but for the dates, which lie around today. Each area builds on
 * the records of those before it: an order leads to its production, the rolls that came of it, their shipment and the bill.
 */
export function seed(company: Company, orders = 500) {
  // Comes first because customers draw their connectors from the sellers, and factories theirs
  // from the merchandisers.
  seedStaff(company);
  seedDevices(company);
  seedWarehouse(company);
  seedFactories(company);
  seedSuppliers(company);
  seedCustomers(company);
  seedProductionPlanning(company);
  seedRawCloths(company);
  seedProducts(company);
  seedProperties(company);
  seedFactoryStocks(company);

  seedOrders(company, orders);
  seedOrderNotes(company);
  seedProductions(company);
  seedReceptions(company);
  seedShipments(company);
  // Reads reception and shipment items to decide which rolls exist, and thus follows both.
  seedRolls(company);
  seedReceivables(company);
  seedRefunds(company);
  seedRepairs(company);

  seedPurchases(company);
  seedPurchaseRefunds(company);
  seedFactoryShipments(company);
  seedUsages(company);
  seedFactoryChanges(company);
  // Works out shortfalls from the bookings made so far, so usages and factory changes have to be
  // in before it.
  levelFactoryStocks(company);
  seedSamples(company);
  seedPayables(company);
  seedDeliveries(company);
  seedOffers(company);
  seedPreorders(company);
  seedSpotOrders(company);
  seedTransfers(company);
  // Cuts, packages, parent rolls: the last leaves out the pieces cut off and the rolls packed by
  // the two before it.
  seedCuts(company);
  seedPackages(company);
  seedParentRolls(company);
  seedStock(company);
  seedTodos(company);
  seedNotices(company);
}
