/*
 * Holds the wrappers of `enumQueries` against the server's contract, taking each enumeration's
 * name from the wrapper's own `variables`.
 */
import { isEnumType } from 'graphql';
import { readContract } from '../../server/engine/contract';
import * as enumQueries from './enumQueries';
import type { Source } from './query';

test('every enumeration that the app asks for exists and has a Chinese text for each value', () => {
  const contract = readContract();
  // This drops `enumeration` itself, a function exported beside the wrappers.
  const wrappers = Object.values(enumQueries).filter((each) => typeof each === 'object');
  const wanting = wrappers.filter(({ options }) => {
    const type = contract.getType(options.variables?.({} as Source).name);
    return !isEnumType(type) || type.getValues().some(({ description }) => !description);
  });
  // Comparing properties instead of a count makes a failure name the wrappers at fault.
  expect(wanting.map(({ property }) => property)).toEqual([]);
});
