import { mkdirSync, writeFileSync } from 'node:fs';
import type { ExpoConfig } from 'expo/config';
import { AndroidConfig, withAndroidManifest, withDangerousMod, withInfoPlist } from 'expo/config-plugins';

const privateAddresses = ['10.0.0.0/8', '172.16.0.0/12', '192.168.0.0/16'];

/**
 * Android knows no ranges of addresses, only endings of names. No name on the Internet ends in a number, so this allows
 * plain HTTP to bare addresses, of which the app uses the private ones, and to a developer's own machine.
 */
const endings = Array.from(
  { length: 256 },
  (_, number) => `<domain includeSubdomains="true">${number}</domain>`,
);
const securityConfig = `<?xml version="1.0" encoding="utf-8"?>
<network-security-config>
  <domain-config cleartextTrafficPermitted="true">
    <domain>localhost</domain>
    ${endings.join('\n    ')}
  </domain-config>
</network-security-config>
`;

/** Printers in the company's own network speak plain HTTP. To everybody else the app speaks HTTPS only. */
export function withLanPrinters(config: ExpoConfig): ExpoConfig {
  const onIos = withInfoPlist(config, (plist) => {
    plist.modResults.NSLocalNetworkUsageDescription = `${config.name}需要访问局域网，用于连接打印设备`;
    plist.modResults.NSAppTransportSecurity = {
      NSAllowsLocalNetworking: true,
      NSExceptionDomains: Object.fromEntries(
        privateAddresses.map((range) => [range, { NSExceptionAllowsInsecureHTTPLoads: true }]),
      ),
    };
    return plist;
  });
  const onAndroid = withAndroidManifest(onIos, (manifest) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    application.$['android:networkSecurityConfig'] = '@xml/network_security_config';
    return manifest;
  });
  return withDangerousMod(onAndroid, [
    'android',
    (project) => {
      const folder = `${project.modRequest.platformProjectRoot}/app/src/main/res/xml`;
      mkdirSync(folder, { recursive: true });
      writeFileSync(`${folder}/network_security_config.xml`, securityConfig);
      return project;
    },
  ]);
}
