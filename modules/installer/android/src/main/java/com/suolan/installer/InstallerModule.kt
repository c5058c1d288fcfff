package com.suolan.installer

import android.content.Context
import android.content.pm.PackageInfo
import android.content.pm.PackageManager
import android.os.Build
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** What only the system can tell about a downloaded installer. */
class InstallerModule : Module() {
  private val context: Context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  private val packages: PackageManager
    get() = context.packageManager

  @Suppress("DEPRECATION")
  override fun definition() = ModuleDefinition {
    Name("Installer")

    // Reads the whole file, which takes a terminal a second or two.
    AsyncFunction("isThisApp") { path: String ->
      val offered = packages.getPackageArchiveInfo(path, SIGNATURES)
      val running = packages.getPackageInfo(context.packageName, SIGNATURES)
      offered != null &&
        offered.packageName == running.packageName &&
        signersOf(running).let { it.isNotEmpty() && it == signersOf(offered) }
    }

    Function("mayInstall") {
      Build.VERSION.SDK_INT < Build.VERSION_CODES.O || packages.canRequestPackageInstalls()
    }
  }
}

// The newer flag gives no signatures for files on some phones with Android 9.
@Suppress("DEPRECATION")
private const val SIGNATURES = PackageManager.GET_SIGNATURES

@Suppress("DEPRECATION")
private fun signersOf(info: PackageInfo): Set<String> =
  info.signatures?.map { it.toCharsString() }?.toSet() ?: emptySet()
